#pragma once

#include <optional>

#include "quellan/views/AnimatedTransitionWithTasks.h"

namespace quellan {

// Base of spring animations between a page's frame and a small rectangle in the container's coordinates.
class BouncyRectAnimation : public AnimatedTransitionWithTasks {
public:
    double transitionDuration(ui::TransitionContext* context) override;

protected:
    explicit BouncyRectAnimation(std::optional<ui::Rect> rect) : rect_(rect) {}

    const std::optional<ui::Rect> rect_;
};

// Presents a page from the rectangle, such as the frame of the tapped cell, while the tab bar slides out. Without a
// rectangle, the page grows slightly and fades in.
class BouncyFromRectAnimation : public BouncyRectAnimation {
public:
    explicit BouncyFromRectAnimation(std::optional<ui::Rect> fromRect) : BouncyRectAnimation(fromRect) {}

    void animateTransition(Ref<ui::TransitionContext> context) override;
};

// Dismisses a page into the rectangle, else towards the center of the page, while the tab bar slides in.
class BouncyToRectAnimation : public BouncyRectAnimation {
public:
    explicit BouncyToRectAnimation(std::optional<ui::Rect> toRect) : BouncyRectAnimation(toRect) {}

    void animateTransition(Ref<ui::TransitionContext> context) override;
};

}  // namespace quellan
