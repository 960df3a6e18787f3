/*
 * Builds the states of installed apps from the software library. refreshData() asks for the items
 * and then for the bundle IDs that are playable, and take() turns both into a new set of states,
 * which replaces the former one as a whole. If either answer is missing, the former states stay.
 * Notifications about registered and unregistered apps start another refresh.
 */
#include "quellan/offers/LibraryAppStateDataSource.h"

#include <unordered_set>

#include "platform/base/Application.h"
#include "platform/base/NotificationCenter.h"

namespace quellan {

using ui::SoftwareLibrary;

// Notifications.

static ui::Subscription forward(const char* name, Weak<AppLibraryNotificationDelegate> delegate) {
    // The delegate owns the forwarder and so this subscription. A strong reference here would keep
    // both alive forever.
    return ui::NotificationCenter::system().observe(name, [delegate = std::move(delegate)](const auto&) {
        if (auto told = delegate.lock()) told->appLibraryChangeNotificationRecieved();
    });
}

AppLibraryNotificationForwarder::AppLibraryNotificationForwarder(Weak<AppLibraryNotificationDelegate> delegate)
    : delegate_(std::move(delegate)),
      registrations_(forward(ui::Application::registered, delegate_)),
      unregistrations_(forward(ui::Application::unregistered, delegate_)) {}

// Loading.

LibraryAppStateDataSource::LibraryAppStateDataSource()
    : SynchronizedAppStateDataSource("LibraryAppStateDataSource"),
      notificationForwarder_(make<AppLibraryNotificationForwarder>(this)) {}

void LibraryAppStateDataSource::refreshData() {
    SoftwareLibrary::shared().items({}, [self = Ref<LibraryAppStateDataSource>(this)](const auto& items, const auto&) {
        if (!items) return;
        std::vector<std::string> bundleIds;
        for (const auto& item : *items) {
            if (item.bundleId) bundleIds.push_back(*item.bundleId);
        }
        // The items are copied, because this callback may run when the argument of the outer one
        // no longer exists.
        SoftwareLibrary::shared().playable(bundleIds, [self, items = *items](const auto& playable, const auto&) {
            if (playable) self->take(items, *playable);
        });
    });
}

// Apps bought by a family member are included only while they may be used on this device.
void LibraryAppStateDataSource::take(const SoftwareLibrary::Items& items,
                                     const std::vector<std::string>& playableBundleIds) {
    std::unordered_set<std::string> playable(playableBundleIds.begin(), playableBundleIds.end());
    States installed;
    for (const auto& item : items) {
        // The store ID is the key of the states and the bundle ID is needed for the check below,
        // so items without them are skipped, as are betas and placeholders.
        if (!item.storeItemId || !item.bundleId || item.isBeta || item.isPlaceholder) continue;
        // A missing family ID counts like 0: the app isn't from a family member and needn't be
        // playable.
        bool isOfFamily = item.familyId.value_or(0) != 0;
        if (isOfFamily && !playable.contains(*item.bundleId)) continue;
        // If two items have the same store ID, the later one decides the state.
        AppState& state = installed[TolmId(*item.storeItemId)];
        if (item.isLaunchProhibited) {
            state = {AppState::LaunchProhibited()};
        } else {
            state = {AppState::Openable()};
        }
    }
    report(replaceStates(std::move(installed)));
}

}  // namespace quellan
