/*
 * Loads hints for the current term, or clears them without loading if there is none.
 */
#include "kit/presenters/SearchHintsPresenter.h"

namespace velmora {

void SearchHintsPresenter::setTerm(std::optional<std::string> term) {
    if (term == term_) return;
    term_ = std::move(term);
    if (hasTerm()) return refresh();
    // Must come before the clearing: hints still on their way for the previous term could
    // otherwise refill the list.
    cancelLoad();
    setTerms({});
    if (auto view = viewAs<ReloadablePresenterView>()) view->reloadData();
}

Load SearchHintsPresenter::load() {
    using Terms = std::vector<std::string>;
    return {hasTerm() ? store_->searchHints(*term_) : Promise<Terms>::resolved({}),
            [this](const Terms& terms) { setTerms(terms); }};
}

}  // namespace velmora
