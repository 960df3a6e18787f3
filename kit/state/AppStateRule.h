#pragma once

#include <map>
#include <string>

#include "kit/state/AppState.h"

namespace velmora {

// Decides whether a state that the data sources report may replace the current state.
class AppStateRule : public ui::Object {
public:
    virtual bool allows(const AppState& from, const AppState& to) const = 0;
};

using AppTransitionRules = std::map<std::string, Ref<AppStateRule>>;  // by name

AppTransitionRules defaultAppTransitionRules();

}  // namespace velmora
