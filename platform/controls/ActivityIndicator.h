/*
 * Declares a view of fixed preferred size that holds a color and two flags, and whose turning is
 * switched by start() and stop().
 */
#pragma once

#include "platform/views/View.h"

namespace ui {

// A small rotating ring, shown while content is loading.
class ActivityIndicator : public View {
public:
    ActivityIndicator();

    Color color() const { return color_; }
    void setColor(Color color);
    bool hidesWhenStopped() const { return hidesWhenStopped_; }
    void setHidesWhenStopped(bool hides);
    bool isAnimating() const { return isAnimating_; }
    void start();
    void stop();

    // Ignores `available`: the ring asks for the same size however little room there is.
    Size sizeThatFits(Size available) override;
    Size intrinsicContentSize() override;
    void draw(Canvas& canvas) override;

private:
    Color color_ = Color::gray();
    bool hidesWhenStopped_ = true;
    bool isAnimating_ = false;
};

}  // namespace ui
