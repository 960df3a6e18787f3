/*
 * Keeps one search action for each suggested term and performs the one that is tapped.
 */
#include "kit/presenters/SearchTermsPresenter.h"

namespace velmora {

void SearchTermsPresenter::setTerms(const std::vector<std::string>& terms) {
    actions_.clear();
    for (const std::string& term : terms) {
        // Skipped terms shift the indexes: "a", "", "b" gives two actions, with "b" at index 1.
        if (term.empty()) continue;
        actions_.push_back(make<SearchAction>());
        actions_.back()->term = term;
    }
}

Ref<SearchAction> SearchTermsPresenter::action(int index) const {
    return index >= 0 && index < numberOfItems() ? actions_[index] : nullptr;
}

void SearchTermsPresenter::didSelectItem(int index) { perform(action(index), nullptr); }

}  // namespace velmora
