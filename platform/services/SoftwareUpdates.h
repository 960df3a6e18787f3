#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Error.h"

namespace ui {

// A newer version of an installed app.
struct VLDSoftwareUpdate {
    int64_t storeItemIdentifier = 0;
    int updateState = 0;
    std::optional<std::string> buyParams;

    bool canBeInstalled() const { return updateState == 0 || updateState == 3 || updateState == 4; }
    bool operator==(const VLDSoftwareUpdate&) const = default;
};

using VLDSoftwareUpdates = std::vector<VLDSoftwareUpdate>;

// The updates that the install daemon knows of. Requests may overlap.
class VLDSoftwareUpdatesStore {
public:
    static constexpr const char* didChange = "VLDSoftwareUpdatesStore.didChange";

    bool hasEntitlement() const;  // whether this app may request updates
    void updates(std::function<void(std::optional<VLDSoftwareUpdates> updates)> completion) const;
    void updateAll(std::function<void(bool success, Ref<Error> error)> completion) const;
    void reloadFromServer(
        std::function<void(std::optional<VLDSoftwareUpdates> updates, Ref<Error> error)> completion) const;
};

}  // namespace ui
