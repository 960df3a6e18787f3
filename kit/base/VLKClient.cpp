/*
 * Describes the device through one shared instance, asking the platform anew on each call. Any
 * idiom other than tablet counts as a phone.
 */
#include "kit/base/VLKClient.h"

#include "platform/graphics/Screen.h"
#include "platform/views/Device.h"

namespace velmora {

VLKClient& VLKClient::current() {
    static VLKClient client;
    return client;
}

std::string_view VLKClient::deviceType() const {
    return ui::Device::current().idiom() == ui::InterfaceIdiom::tablet ? VLKDeviceTypePad : VLKDeviceTypePhone;
}

ui::Size VLKClient::screenSize() const { return ui::Screen::main().referenceBounds().size(); }

}  // namespace velmora
