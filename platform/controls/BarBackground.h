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

    static void setTint(Place place, Color tint);  // of all bars at this place, including existing ones
    void setHidesHairline(bool hides) { hairline_->setHidden(hides); }
    void cover(const View& bar);

    void layoutSubviews() override;

private:
    static Observable<Color>& tint(Place place);

    Place place_;
    Subscription tintSubscription_;
    Ref<VisualEffectView> glass_;
    Ref<View> hairline_;
};

}  // namespace ui
