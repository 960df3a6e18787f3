#include "quellan/views/PaletteBackgroundView.h"

#include "quellan/theme/Theme.h"
#include "quellan/views/RoundedCornerView.h"

namespace quellan {

Ref<PaletteBackgroundView> PaletteBackgroundView::navigationBarStyled() {
    auto view = make<PaletteBackgroundView>(ui::VisualEffect::light);
    view->setBackgroundTintColor(Theme::navigationBarTintColor);
    return view;
}

PaletteBackgroundView::PaletteBackgroundView(std::optional<ui::VisualEffect> effect)
    : VisualEffectView(effect), tintView_(make<ui::View>()) {
    tintView_->setUserInteractionEnabled(false);
    contentView().addSubview(tintView_);
    fillSuperview(*tintView_);
}

}  // namespace quellan
