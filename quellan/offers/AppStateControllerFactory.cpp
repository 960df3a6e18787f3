/*
 * Supplies default app states and builds the state controller from the configured sources and
 * rules.
 */
#include "quellan/offers/AppStateControllerFactory.h"

namespace quellan {

std::unordered_map<TolmId, AppState> DefaultAppStateDataSource::appStates(const std::vector<TolmId>& ids) const {
    std::unordered_map<TolmId, AppState> states;
    // operator[] inserts a default AppState, equivalent to appState(); duplicate ids share one
    // entry.
    for (const TolmId& id : ids) states[id];
    return states;
}

Ref<AppStateController> AppStateControllerFactory::makeAppStateController() const {
    return make<AppStateController>(dataSources_, transitionRules_);
}

}  // namespace quellan
