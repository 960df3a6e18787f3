#pragma once

#include <cstdint>
#include <functional>

namespace velmora {

// Opens installed apps by their number in the store. The host sets the function for this; without it, openApp() only
// writes to the log.
class VLKAppOpener {
public:
    using Opener = std::function<void(int64_t tolmId)>;

    static void openApp(int64_t tolmId);
    static void setOpener(Opener opener);
};

}  // namespace velmora
