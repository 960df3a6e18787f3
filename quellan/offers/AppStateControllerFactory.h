#pragma once

#include <vector>

#include "kit/state/AppStateController.h"
#include "quellan/Kit.h"

namespace quellan {

// The fallback for apps that no other source knows: reports every app as available in the store.
class DefaultAppStateDataSource : public ui::Object, public virtual AppStateDataSourceProtocol {
public:
    Ref<AppStateDataSourceDelegate> delegate() const override { return delegate_.lock(); }
    void setDelegate(Weak<AppStateDataSourceDelegate> delegate) override { delegate_ = std::move(delegate); }

    void refreshData() override {}

    std::optional<AppState> appState(const TolmId& id) const override { return AppState(); }
    std::unordered_map<TolmId, AppState> appStates(const std::vector<TolmId>& ids) const override;

private:
    Weak<AppStateDataSourceDelegate> delegate_;
};

// Creates the controller of app states. The first of the data sources that knows an app determines its state.
class AppStateControllerFactory {
public:
    AppStateControllerFactory(std::vector<Ref<AppStateDataSourceProtocol>> dataSources,
                              AppTransitionRules transitionRules)
        : dataSources_(std::move(dataSources)), transitionRules_(std::move(transitionRules)) {}

    Ref<AppStateController> makeAppStateController() const;

private:
    std::vector<Ref<AppStateDataSourceProtocol>> dataSources_;
    AppTransitionRules transitionRules_;
};

}  // namespace quellan
