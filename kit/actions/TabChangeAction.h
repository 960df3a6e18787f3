#pragma once

#include "kit/actions/Action.h"
#include "kit/actions/NavigationTab.h"

namespace velmora {

struct TabChangeAction : Action {
    NavigationTab navigationTab = NavigationTab::current;
    std::vector<Ref<Action>> actions;  // performed after the tab was selected
};

}  // namespace velmora
