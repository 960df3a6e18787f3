#include "platform/services/SoftwareLibrary.h"

#include <algorithm>

#include "platform/base/Application.h"
#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"
#include "platform/services/InstallDaemon.h"

namespace ui {

SoftwareLibrary& SoftwareLibrary::shared() {
    static SoftwareLibrary library;
    return library;
}

void SoftwareLibrary::items(std::optional<std::vector<int64_t>> storeIds,
                            std::function<void(std::optional<Items>, Ref<Error>)> completion) const {
    MainQueue::post([this, storeIds = std::move(storeIds), completion = std::move(completion)] {
        Items items = items_;
        std::erase_if(items, [&](const SoftwareLibraryItem& item) {
            return storeIds &&
                   (!item.storeItemId || std::ranges::find(*storeIds, *item.storeItemId) == storeIds->end());
        });
        completion(std::move(items), {});
    });
}

void SoftwareLibrary::playable(
    std::vector<std::string> bundleIds,
    std::function<void(std::optional<std::vector<std::string>>, Ref<Error>)> completion) const {
    MainQueue::post([this, bundleIds = std::move(bundleIds), completion = std::move(completion)]() mutable {
        std::erase_if(bundleIds, [&](const std::string& bundleId) {
            auto item = std::ranges::find(items_, bundleId, &SoftwareLibraryItem::bundleId);
            return item == items_.end() || item->isPlaceholder || item->isLaunchProhibited;
        });
        completion(std::move(bundleIds), {});
    });
}

void SoftwareLibrary::install(SoftwareLibraryItem item) {
    auto former = std::ranges::find(items_, item.bundleId, &SoftwareLibraryItem::bundleId);
    if (item.bundleId && former != items_.end()) {
        *former = std::move(item);
    } else {
        items_.push_back(std::move(item));
    }
    NotificationCenter::system().post(Application::registered);
}

void SoftwareLibrary::remove(const std::string& bundleId) {
    auto removed = std::ranges::find(items_, bundleId, &SoftwareLibraryItem::bundleId);
    if (removed == items_.end()) return;
    auto storeId = removed->storeItemId;
    items_.erase(removed);
    if (storeId) InstallDaemon::shared().forgetUpdate(*storeId);
    NotificationCenter::system().post(Application::unregistered);
}

}  // namespace ui
