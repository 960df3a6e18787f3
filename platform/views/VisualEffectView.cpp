/*
 * Shows a blurred and tinted backdrop by giving the view a BackdropLayer and handing it each
 * effect as a style.
 */
#include "platform/views/VisualEffectView.h"

#include "platform/layers/BackdropLayer.h"

namespace ui {

const VisualEffect VisualEffect::light{20, 1.8, Color::white(1, 0.3)};
const VisualEffect VisualEffect::extraLight{20, 1.8, Color::white(0.97, 0.82)};
const VisualEffect VisualEffect::regular{20, 1.8, Color::white(0.97, 0.6)};

VisualEffectView::VisualEffectView(std::optional<VisualEffect> effect)
    : View({}, make<BackdropLayer>()), contentView_(make<View>()) {
    // Both views start without size, so flexible sides keep the content view as large as this one.
    contentView_->setAutoresizing({true, true});
    addSubview(contentView_);
    setEffect(effect);
}

void VisualEffectView::setEffect(std::optional<VisualEffect> effect) {
    effect_ = effect;
    // No effect means no blur, unchanged saturation and no tint.
    VisualEffect look = effect.value_or(VisualEffect{});
    // The cast relies on the constructor, which passes a BackdropLayer.
    static_cast<BackdropLayer&>(layer()).setStyle({look.blurRadius, look.saturation, look.tint});
}

}  // namespace ui
