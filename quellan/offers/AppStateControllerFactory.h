#pragma once

#include <vector>

#include "kit/state/AppStateController.h"
#include "quellan/Kit.h"

namespace quellan {

// Answers for every app of which no other source knows anything: it can be acquired.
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

// Brings together what the app knows of other apps. The first source that knows one counts.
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
