#pragma once

#include "kit/actions/Action.h"

namespace velmora {

// Searches the store for a term. Works only while the search page is visible. From all other pages, perform a
// TabChangeAction to NavigationTab::search with two actions: a FlowAction(FlowPage::search), which closes open search
// results, and the SearchAction.
struct SearchAction : Action {
    std::string term;  // as typed by the user; not URL-encoded
};

}  // namespace velmora
