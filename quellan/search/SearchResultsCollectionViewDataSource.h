#pragma once

#include "kit/presenters/SearchResultsPresenter.h"
#include "platform/lists/CollectionView.h"
#include "quellan/Kit.h"

namespace quellan {

// Creates the cell for each kind of result. SearchResultsCollectionViewDelegate fills the cell when it appears.
class SearchResultsCollectionViewDataSource : public ui::Object, public virtual ui::CollectionViewDataSource {
public:
    static void registerCells(ui::CollectionView& list);

    explicit SearchResultsCollectionViewDataSource(Ref<SearchResultsPresenter> presenter)
        : presenter_(std::move(presenter)) {}

    int numberOfItems(ui::CollectionView&, int) override { return presenter_->numberOfResults(); }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;

private:
    const Ref<SearchResultsPresenter> presenter_;
};

}  // namespace quellan
