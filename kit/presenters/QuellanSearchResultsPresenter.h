#pragma once

#include "kit/presenters/ShelfListPresenter.h"

namespace velmora {

class QuellanSearchResultsPresenterView : public virtual ItemPresenterView, public virtual ReloadablePresenterView {
public:
    virtual void prepareToDisplay(const ShelfContentTypeSet& types) = 0;  // called before a reload shows new types
};

// Presents the podcasts and episodes found for a term, either in the store or in the library.
class QuellanSearchResultsPresenter : public ShelfListPresenter {
public:
    QuellanSearchResultsPresenter(Ref<StoreDataProviderProtocol> store, std::string term);
    QuellanSearchResultsPresenter(Ref<LibraryDataProviderProtocol> library, std::string term);

    void setView(Weak<QuellanSearchResultsPresenterView> view) { LoadingCycle::setView(std::move(view)); }

protected:
    Load load() override;
    void prepareToShow() override;

private:
    void showFound(std::vector<Ref<Shelf>> shelves);

    const Ref<StoreDataProviderProtocol> store_;
    const Ref<LibraryDataProviderProtocol> library_;
    const std::string term_;
};

}  // namespace velmora
