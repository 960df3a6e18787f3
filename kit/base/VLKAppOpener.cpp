/*
 * Forwards requests to open an app to one function shared by the whole process.
 */
#include "kit/base/VLKAppOpener.h"

#include <string>

#include "kit/base/VLKLog.h"

namespace velmora {

namespace {

VLKAppOpener::Opener& hostsOpener() {
    static VLKAppOpener::Opener opener;
    return opener;
}

}  // namespace

void VLKAppOpener::openApp(int64_t tolmId) {
    // Works on a copy, so the opener may call setOpener() while it runs without destroying itself.
    if (Opener opener = hostsOpener()) {
        opener(tolmId);
    } else {
        VLKLog("Cannot open app " + std::to_string(tolmId) + ": call VLKAppOpener::setOpener()");
    }
}

void VLKAppOpener::setOpener(Opener opener) { hostsOpener() = std::move(opener); }

}  // namespace velmora
