#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Error.h"

namespace ui {

// An app on this device.
struct SoftwareLibraryItem {
    std::optional<std::string> bundleId;
    std::optional<int64_t> storeItemId;
    std::optional<int64_t> familyId;  // account of the family member who bought the app; 0 if none did
    bool isBeta = false;
    bool isPlaceholder = false;
    bool isLaunchProhibited = false;

    bool operator==(const SoftwareLibraryItem&) const = default;
};

// An app that an account has bought, on any device.
struct PurchasableItem {
    std::optional<std::string> redownloadParameters;
    std::optional<int64_t> accountId;
    int64_t storeId = 0;
};

// The apps on this device. Changes are posted as Application::registered and Application::unregistered.
class SoftwareLibrary {
public:
    using Items = std::vector<SoftwareLibraryItem>;

    static SoftwareLibrary& shared();

    // Callable from any thread. storeIds: nullopt for all apps.
    void items(std::optional<std::vector<int64_t>> storeIds,
               std::function<void(std::optional<Items> items, Ref<Error> error)> completion) const;
    void playable(
        std::vector<std::string> bundleIds,
        std::function<void(std::optional<std::vector<std::string>> bundleIds, Ref<Error> error)> completion) const;

    // Called by InstallDaemon, the host and tests.
    const Items& installed() const { return items_; }
    void install(SoftwareLibraryItem item);  // replaces an app with the same bundleId
    void remove(const std::string& bundleId);

private:
    Items items_;
};

}  // namespace ui
