#pragma once

#include "platform/base/Observable.h"
#include "platform/views/VisualEffectView.h"

namespace ui {

// The glass of a bar, with a hairline along the side that faces the page. At the screen's edge it goes on to the very
// edge, behind the status bar or below the tabs.
class BarBackground : public View {
public:
    enum class Place { top, bottom };  // of the bar, on the screen

    explicit BarBackground(Place place);

    std::optional<Color> tint() const { return tint_; }
    void setTint(std::optional<Color> tint);
    static void setDefaultTint(Place place, Color tint);  // of all without their own, also those made before
    void setHidesHairline(bool hides) { hairline_->setHidden(hides); }
    void cover(const View& bar);

    void layoutSubviews() override;

private:
    static Observable<Color>& defaultTint(Place place);
    void showTint();

    Place place_;
    std::optional<Color> tint_;
    Subscription defaultTintSubscription_;
    Ref<VisualEffectView> glass_;
    Ref<View> hairline_;
};

}  // namespace ui
