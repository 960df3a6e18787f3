/*
 * Guards a table of app states with a concurrent queue: readers can run side by side, while a
 * write goes through a barrier and runs alone. Subclasses change the table first and report
 * afterwards. Setting or removing the delegate also starts or stops their observation of changes.
 */
#include "quellan/offers/SynchronizedAppStateDataSource.h"

namespace quellan {

SynchronizedAppStateDataSource::SynchronizedAppStateDataSource(const std::string& name)
    : accessQueue_(make<ui::WorkerQueue>(name + ".accessQueue", ui::WorkerQueue::concurrent)) {}

void SynchronizedAppStateDataSource::setDelegate(Weak<AppStateDataSourceDelegate> delegate) {
    delegate_ = std::move(delegate);
    bool hasDelegate = bool(this->delegate());
    // Only a change between having and not having a delegate matters. Going from none to A starts
    // observing, from A to B does nothing, and from B to none stops it.
    if (hasDelegate == std::exchange(isObserving_, hasDelegate)) return;
    if (hasDelegate) {
        startObserving();
    } else {
        stopObserving();
    }
}

std::optional<AppState> SynchronizedAppStateDataSource::appState(const TolmId& id) const {
    // The state is copied inside the queue, so the caller gets no reference into the table.
    return accessQueue_->sync([&] {
        auto known = expectedAppStates_.find(id);
        return known == expectedAppStates_.end() ? std::nullopt : std::optional(known->second);
    });
}

std::unordered_map<TolmId, AppState> SynchronizedAppStateDataSource::appStates(const std::vector<TolmId>&) const {
    return accessQueue_->sync([&] { return expectedAppStates_; });
}

// Lists new, changed and removed apps. If 1 and 2 are known and the new table has 2 with another
// state and 3, the result holds 2, 3 and 1.
std::vector<TolmId> SynchronizedAppStateDataSource::replaceStates(States states) {
    return write([&](States& known) {
        std::vector<TolmId> changed;
        for (const auto& [id, state] : states) {
            auto former = known.find(id);
            if (former == known.end() || former->second != state) changed.push_back(id);
        }
        for (const auto& [id, state] : known) {
            if (!states.contains(id)) changed.push_back(id);
        }
        // Moved last, since both loops compare the old table with the new one.
        known = std::move(states);
        return changed;
    });
}

void SynchronizedAppStateDataSource::report(const TolmId& id) const {
    if (auto delegate = this->delegate()) delegate->appStateDidChange(id);
}

void SynchronizedAppStateDataSource::report(const std::vector<TolmId>& ids) const {
    if (auto delegate = this->delegate()) delegate->appStatesDidChange(ids);
}

}  // namespace quellan
