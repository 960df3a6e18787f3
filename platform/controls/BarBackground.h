#pragma once

#include "platform/base/Observable.h"
#include "platform/views/VisualEffectView.h"

namespace ui {

// The blurred background of a bar, with a hairline on the side of the page's content. Next to the unsafe area at the
// top or bottom of the screen, the background extends into that area.
class BarBackground : public View {
public:
    enum class Place { top, bottom };  // the bar's position on the screen

    explicit BarBackground(Place place);

    static Observable<Color>& tint(Place place);  // the color of all bars at `place`
    void setHidesHairline(bool hides) { hairline_->setHidden(hides); }
    void cover(const View& bar);

    void layoutSubviews() override;

private:
    Place place_;
    Subscription tintSubscription_;
    Ref<VisualEffectView> effectView_;
    Ref<View> hairline_;
};

}  // namespace ui
