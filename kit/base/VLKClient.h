#pragma once

#include <string>
#include <string_view>

#include "platform/graphics/Geometry.h"

namespace velmora {

inline constexpr std::string_view VLKDeviceTypePhone = "phone";
inline constexpr std::string_view VLKDeviceTypePad = "pad";

// The device and build the app runs on, read anew at every call.
class VLKClient {
public:
    static VLKClient& current();

    std::string_view deviceType() const;  // the platform device's
    ui::Size screenSize() const;          // upright, however the device is held

    bool isInternalBuild() const { return isInternalBuild_; }
    void setInternalBuild(bool isInternal) { isInternalBuild_ = isInternal; }

private:
    bool isInternalBuild_ = false;
};

}  // namespace velmora
