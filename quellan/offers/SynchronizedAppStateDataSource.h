#pragma once

#include <string>

#include "kit/state/AppStateDataSource.h"
#include "platform/base/WorkerQueue.h"
#include "quellan/Kit.h"

namespace quellan {

// The base of sources that keep a table of what they know. News comes on the main thread; any thread may read.
class SynchronizedAppStateDataSource : public ui::Object, public virtual AppStateDataSourceProtocol {
public:
    using States = std::unordered_map<TolmId, AppState>;

    Ref<AppStateDataSourceDelegate> delegate() const override { return delegate_.lock(); }
    void setDelegate(Weak<AppStateDataSourceDelegate> delegate) override;

    std::optional<AppState> appState(const TolmId& id) const override;
    std::unordered_map<TolmId, AppState> appStates(const std::vector<TolmId>& ids) const override;  // the whole table

protected:
    explicit SynchronizedAppStateDataSource(const std::string& name);

    // Called in turns: the origin is watched for as long as there is a delegate.
    virtual void startObserving() {}
    virtual void stopObserving() {}

    // Nobody reads the table while the closure changes it.
    template <class Change>
    std::invoke_result_t<Change&, States&> write(Change change) {
        return accessQueue_->syncBarrier([&] { return change(expectedAppStates_); });
    }
    std::vector<TolmId> replaceStates(States states);  // answers whose state is another one now

    // After the change: the delegate reads the table.
    void report(const TolmId& id) const;
    void report(const std::vector<TolmId>& ids) const;

private:
    const Ref<ui::WorkerQueue> accessQueue_;
    States expectedAppStates_;
    Weak<AppStateDataSourceDelegate> delegate_;
    bool isObserving_ = false;
};

}  // namespace quellan
