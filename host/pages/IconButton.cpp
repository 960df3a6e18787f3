/*
 * Centers an icon of fixed size in a control of any size, dims it while pressed, and calls one
 * function when a tap ends inside.
 */
#include "host/pages/IconButton.h"

#include "platform/base/Bundle.h"
#include "platform/graphics/Pixels.h"

namespace host {

using namespace ui;

IconButton::IconButton(double side, Icon icon, std::function<void()> onTap)
    : side_(side), icon_(ui::make<ImageView>()) {
    icon_->setContentMode(ContentMode::aspectFit);
    addSubview(icon_);
    setIcon(std::move(icon));
    addTarget(this, ControlEvent::touchUpInside, [onTap = std::move(onTap)](Control&) { onTap(); });
}

void IconButton::setIcon(Icon icon) {
    icon_->setImage(Image::required(icon.imageName, Bundle::main()));
    // Set together with the image, so that a button whose icon changes is also read out by its new
    // meaning.
    setAccessibilityLabel(std::move(icon.accessibilityLabel));
}

void IconButton::layoutSubviews() {
    icon_->setFrame(centered({0, 0, side_, side_}, bounds(), traitCollection().displayScale));
}

void IconButton::setHighlighted(bool highlighted) {
    Control::setHighlighted(highlighted);
    icon_->setAlpha(highlighted ? 0.4 : 1);
}

}  // namespace host
