#pragma once

#include <string>

#include "kit/state/AppStateDataSource.h"
#include "platform/base/WorkerQueue.h"
#include "quellan/Kit.h"

namespace quellan {

// Base of data sources with a table of states. The table is changed on the main thread and read on any thread.
class SynchronizedAppStateDataSource : public ui::Object, public virtual AppStateDataSourceProtocol {
public:
    using States = std::unordered_map<TolmId, AppState>;

    Ref<AppStateDataSourceDelegate> delegate() const override { return delegate_.lock(); }
    void setDelegate(Weak<AppStateDataSourceDelegate> delegate) override;

    std::optional<AppState> appState(const TolmId& id) const override;
    std::unordered_map<TolmId, AppState> appStates(const std::vector<TolmId>& ids) const override;  // ignores `ids`

protected:
    explicit SynchronizedAppStateDataSource(const std::string& name);

    // Called when the first delegate is set, and when the delegate is removed.
    virtual void startObserving() {}
    virtual void stopObserving() {}

    // Changes the table while other threads are locked out.
    template <class Change>
    std::invoke_result_t<Change&, States&> write(Change change) {
        return accessQueue_->syncBarrier([&] { return change(expectedAppStates_); });
    }
    std::vector<TolmId> replaceStates(States states);  // returns the apps whose state has changed

    // Notify the delegate. Call after changing the table, since the delegate reads it.
    void report(const TolmId& id) const;
    void report(const std::vector<TolmId>& ids) const;

private:
    const Ref<ui::WorkerQueue> accessQueue_;
    States expectedAppStates_;
    Weak<AppStateDataSourceDelegate> delegate_;
    bool isObserving_ = false;
};

}  // namespace quellan
