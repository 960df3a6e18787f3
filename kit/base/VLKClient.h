#pragma once

#include <string>
#include <string_view>

#include "platform/graphics/Geometry.h"

namespace velmora {

inline constexpr std::string_view VLKDeviceTypePhone = "phone";
inline constexpr std::string_view VLKDeviceTypePad = "pad";

// Describes the device, and whether this is an internal build of the app.
class VLKClient {
public:
    static VLKClient& current();

    std::string_view deviceType() const;  // one of the constants above, for ui::Device::current()
    ui::Size screenSize() const;          // in upright orientation, even if the device is rotated

    bool isInternalBuild() const { return isInternalBuild_; }
    void setInternalBuild(bool isInternal) { isInternalBuild_ = isInternal; }

private:
    bool isInternalBuild_ = false;
};

}  // namespace velmora
