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
    std::optional<int64_t> familyId;  // of the family member who bought it; 0 is nobody
    bool isBeta = false;
    bool isPlaceholder = false;
    bool isLaunchProhibited = false;

    bool operator==(const SoftwareLibraryItem&) const = default;
};

// An app that an account has bought, on whichever device.
struct PurchasableItem {
    std::optional<std::string> redownloadParameters;
    std::optional<int64_t> accountId;
    int64_t storeId = 0;
};

// The apps on this device. The notifications Application::registered and Application::unregistered tell of changes.
class SoftwareLibrary {
public:
    using Items = std::vector<SoftwareLibraryItem>;

    static SoftwareLibrary& shared();

    // From any thread. Without identifiers: all of them.
    void items(std::optional<std::vector<int64_t>> storeIds,
               std::function<void(std::optional<Items> items, Ref<Error> error)> completion) const;
    void playable(
        std::vector<std::string> bundleIds,
        std::function<void(std::optional<std::vector<std::string>> bundleIds, Ref<Error> error)> completion) const;

    // For the install daemon, host and tests.
    const Items& installed() const { return items_; }
    void install(SoftwareLibraryItem item);  // replaces the app of the same bundle
    void remove(const std::string& bundleId);

private:
    Items items_;
};

}  // namespace ui
