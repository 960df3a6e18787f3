#include "quellan/views/PaletteBackgroundView.h"

#include "platform/controls/BarBackground.h"
#include "quellan/views/RoundedCornerView.h"

namespace quellan {

Ref<PaletteBackgroundView> PaletteBackgroundView::navigationBarStyled() {
    auto view = make<PaletteBackgroundView>(ui::VisualEffect::light);
    view->barTintSubscription_ =
        ui::BarBackground::tint(ui::BarBackground::Place::top).observeNow([&view = *view](ui::Color tint) {
            view.setBackgroundTintColor(tint);
        });
    return view;
}

PaletteBackgroundView::PaletteBackgroundView(std::optional<ui::VisualEffect> effect)
    : VisualEffectView(effect), tintView_(make<ui::View>()) {
    tintView_->setUserInteractionEnabled(false);
    contentView().addSubview(tintView_);
    fillSuperview(*tintView_);
}

}  // namespace quellan
