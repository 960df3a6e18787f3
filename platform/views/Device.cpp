/*
 * Keeps the app's single device object and combines its settings with the text size preference and
 * the screen's scale into the traits of a window. Setters store the new value before they update
 * the windows.
 */
#include "platform/views/Device.h"

#include "platform/graphics/Screen.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/views/Window.h"

namespace ui {

Device& Device::current() {
    static Device device;
    return device;
}

void Device::setIdiom(InterfaceIdiom idiom) {
    idiom_ = idiom;
    Window::updateTraits();
}

void Device::setLayoutDirection(LayoutDirection direction) {
    layoutDirection_ = direction;
    Window::updateTraits();
}

TraitCollection Device::traitsOfWindow(double width) const {
    constexpr double leastRegularWidth = 720;  // a page sheet's width
    TraitCollection traits;
    traits.idiom = idiom_;
    // A tablet window is regular from 720 points and compact at 719; a phone is compact at any
    // width.
    traits.horizontalSizeClass =
        idiom_ == InterfaceIdiom::tablet && width >= leastRegularWidth ? SizeClass::regular : SizeClass::compact;
    traits.contentSizeCategory = ContentSizePreference::shared().category();
    traits.displayScale = Screen::main().displayScale();
    traits.layoutDirection = layoutDirection_;
    return traits;
}

}  // namespace ui
