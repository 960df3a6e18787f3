#pragma once

#include "kit/actions/Action.h"
#include "kit/actions/NavigationTab.h"

namespace velmora {

struct TabChangeAction : Action {
    NavigationTab navigationTab = NavigationTab::current;
    std::vector<Ref<Action>> actions;  // performed in the tab
};

}  // namespace velmora
