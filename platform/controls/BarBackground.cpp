/*
 * Builds a bar's backdrop from an effect view and a hairline. cover() chooses the frame in the
 * bar's coordinates, layoutSubviews() fits both parts into it, and a subscription applies the
 * color shared by the bars at that place.
 */
#include "platform/controls/BarBackground.h"

#include "platform/graphics/Pixels.h"

namespace ui {

BarBackground::BarBackground(Place place)
    : place_(place), effectView_(make<VisualEffectView>(VisualEffect::light)), hairline_(make<View>()) {
    setUserInteractionEnabled(false);
    hairline_->setBackgroundColor(Color::white(0, 0.2));
    addSubviews({effectView_, hairline_});
    tintSubscription_ =
        tint(place).observeNow([this](Color color) { effectView_->contentView().setBackgroundColor(color); });
}

void BarBackground::cover(const View& bar) {
    Rect frame = bar.bounds();
    if (const View* page = bar.superview()) {
        EdgeInsets unsafe = page->safeAreaInsets();
        // A negative inset enlarges the frame. A top bar at y 20 with a height of 44, below an
        // unsafe area of 20, gets a background from -20 to 44; a bar that starts lower keeps its
        // own bounds.
        if (place_ == Place::top && bar.frame().y <= unsafe.top) {
            frame = frame.inset({-unsafe.top, 0, 0, 0});
        } else if (place_ == Place::bottom && bar.frame().maxY() >= page->bounds().maxY() - unsafe.bottom) {
            frame = frame.inset({0, 0, -unsafe.bottom, 0});
        }
    }
    setFrame(frame);
}

void BarBackground::layoutSubviews() {
    Rect bounds = this->bounds();
    double thickness = 1 / usableScale(traitCollection().displayScale);
    effectView_->setFrame(bounds);
    hairline_->setFrame({0, place_ == Place::top ? bounds.height - thickness : 0, bounds.width, thickness});
}

Observable<Color>& BarBackground::tint(Place place) {
    // Static, so that one new value recolors every background at that place.
    static Observable<Color> top(Color::white(1, 0.82)), bottom(Color::white(1, 0.82));
    return place == Place::top ? top : bottom;
}

}  // namespace ui
