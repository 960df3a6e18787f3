/*
 * Keeps the state machines of apps in line with the data sources. When a source names a changed
 * app, the controller asks the sources again in their order, and sets the result only if it
 * differs and the rules allow it.
 */
#include "kit/state/AppStateController.h"

#include <algorithm>

namespace velmora {

AppStateController::AppStateController(std::vector<Ref<AppStateDataSourceProtocol>> dataSources,
                                       AppTransitionRules transitionRules)
    : dataSources_(std::move(dataSources)), transitionRules_(std::move(transitionRules)) {}

void AppStateController::didMake() {
    StateController::didMake();
    // All delegates are set before the first refresh, so that no change reported during a refresh
    // is lost.
    for (const auto& source : dataSources_) source->setDelegate(this);
    for (const auto& source : dataSources_) source->refreshData();
}

void AppStateController::refreshState(const LibraryItemId& id) { setState(id, reportedState(id)); }

void AppStateController::appStateDidChange(const TolmId& id) {
    auto machine = knownMachine(id);
    // Without a known machine there is nothing to update.
    if (!machine) return;
    AppState state = reportedState(id);
    // With the default rules, an app that waits for a purchase ignores a reported Unknown but
    // accepts Downloading.
    if (state != machine->currentState() && isAllowed(machine->currentState(), state)) machine->setState(state);
}

void AppStateController::appStatesDidChange(const std::vector<TolmId>& ids) {
    for (const TolmId& id : ids) appStateDidChange(id);
}

AppState AppStateController::reportedState(const LibraryItemId& id) const {
    if (auto tolmId = std::get_if<TolmId>(&id)) {
        for (const auto& source : dataSources_) {
            if (auto state = source->appState(*tolmId)) return *state;
        }
    }
    // A default AppState holds Unknown, the variant's first alternative, so an app that no source
    // knows is buyable.
    return {};
}

bool AppStateController::isAllowed(const AppState& from, const AppState& to) const {
    return std::ranges::all_of(transitionRules_, [&](const auto& rule) { return rule.second->allows(from, to); });
}

}  // namespace velmora
