#pragma once

#include <vector>

#include "kit/state/AppStateDataSource.h"
#include "kit/state/AppStateRule.h"
#include "kit/state/StateController.h"

namespace velmora {

// Combines several data sources: the first one that knows an app determines its state.
class AppStateController : public StateController<AppState>, public virtual AppStateDataSourceDelegate {
public:
    AppStateController(std::vector<Ref<AppStateDataSourceProtocol>> dataSources, AppTransitionRules transitionRules);

    // Sets the state that the sources report, even if the app is waiting for the store.
    void refreshState(const LibraryItemId& id) override;

    void appStateDidChange(const TolmId& id) override;
    void appStatesDidChange(const std::vector<TolmId>& ids) override;

protected:
    void didMake() override;

private:
    AppState reportedState(const LibraryItemId& id) const;
    bool isAllowed(const AppState& from, const AppState& to) const;

    const std::vector<Ref<AppStateDataSourceProtocol>> dataSources_;
    const AppTransitionRules transitionRules_;
};

}  // namespace velmora
