#include "host/pages/IconButton.h"

#include "platform/base/Bundle.h"
#include "platform/graphics/Pixels.h"

namespace host {

using namespace ui;

IconButton::IconButton(double side, Look look, std::function<void()> onTap)
    : side_(side), icon_(ui::make<ImageView>()) {
    icon_->setContentMode(ContentMode::aspectFit);
    addSubview(icon_);
    setLook(std::move(look));
    addTarget(this, ControlEvent::touchUpInside, [onTap = std::move(onTap)](Control&) { onTap(); });
}

void IconButton::setLook(Look look) {
    icon_->setImage(Image::required(look.picture, Bundle::main()));
    setAccessibilityLabel(std::move(look.meaning));
}

void IconButton::layoutSubviews() {
    icon_->setFrame(centered({0, 0, side_, side_}, bounds(), traitCollection().displayScale));
}

void IconButton::setHighlighted(bool highlighted) {
    Control::setHighlighted(highlighted);
    icon_->setAlpha(highlighted ? 0.4 : 1);
}

}  // namespace host
