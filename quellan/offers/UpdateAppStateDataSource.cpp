/*
 * Maintains the table of available updates from two inputs. The updates store delivers a full list
 * that replaces the table, and a finished job removes a single app in between. Both ways change
 * the table before they report to the delegate.
 */
#include "quellan/offers/UpdateAppStateDataSource.h"

#include "platform/base/NotificationCenter.h"

namespace quellan {

using ui::VLDJob;

UpdateAppStateDataSource::UpdateAppStateDataSource(Weak<JobManagerObserver> jobManagerObserver)
    : SynchronizedAppStateDataSource("UpdateAppStateDataSource"), jobManagerObserver_(std::move(jobManagerObserver)) {}

void UpdateAppStateDataSource::startObserving() {
    // Without the entitlement the store is neither observed nor asked, but finished jobs are still
    // followed.
    if (updateStore_.hasEntitlement()) {
        storeChanges_ = ui::NotificationCenter::main().observe(ui::VLDSoftwareUpdatesStore::didChange,
                                                               [this](const auto&) { refreshData(); });
    }
    if (auto jobs = jobManagerObserver_.lock()) jobs->add(this, {VLDJob::finished});
}

void UpdateAppStateDataSource::stopObserving() {
    storeChanges_.reset();
    if (auto jobs = jobManagerObserver_.lock()) jobs->remove(this);
}

void UpdateAppStateDataSource::refreshData() {
    if (!updateStore_.hasEntitlement()) return;
    // The strong reference keeps the source alive until the answer comes. A null answer leaves the
    // table as it was.
    updateStore_.updates([self = Ref<UpdateAppStateDataSource>(this)](const auto& updates) {
        if (updates) self->take(*updates);
    });
}

// The list is complete: an app that is missing has no update any more.
void UpdateAppStateDataSource::take(const ui::VLDSoftwareUpdates& updates) {
    States waiting;
    for (const auto& update : updates) {
        if (!update.canBeInstalled()) continue;
        TolmId id(update.storeItemIdentifier);
        // An update without buy parameters keeps the state already known for its app. If app 7 is
        // in the table and app 8 is not, and both come without parameters, 7 stays and 8 is left
        // out.
        if (update.buyParams) {
            waiting[id] = {AppState::Updatable{*update.buyParams}};
        } else if (auto known = appState(id)) {
            waiting[id] = *known;
        }
    }
    report(replaceStates(std::move(waiting)));
}

// Removes an installed update without waiting for the store's new list.
void UpdateAppStateDataSource::phaseChanged(int, const VLDJob& job) {
    TolmId id(job.storeItemID);
    // Erasing an unknown app does nothing, yet the app is reported all the same.
    write([&](States& states) { states.erase(id); });
    report(id);
}

}  // namespace quellan
