/*
 * Holds suggested search terms as actions that the page reads and performs by index. Subclasses
 * supply the terms through setTerms().
 */
#pragma once

#include "kit/actions/SearchAction.h"
#include "kit/presenters/LoadingCycle.h"

namespace velmora {

class SearchTermsPresenterView : public virtual ActionPresenterView, public virtual ReloadablePresenterView {};

// The base of presenters that suggest search terms.
class SearchTermsPresenter : public LoadingCycle {
public:
    void setView(Weak<SearchTermsPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    int numberOfItems() const { return int(actions_.size()); }
    Ref<SearchAction> action(int index) const;
    void didSelectItem(int index);

protected:
    // Replaces the whole list without telling the view, so a caller outside a load must call
    // reloadData() itself.
    void setTerms(const std::vector<std::string>& terms);

private:
    std::vector<Ref<SearchAction>> actions_;
};

}  // namespace velmora
