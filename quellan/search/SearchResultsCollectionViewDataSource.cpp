/*
 * Chooses a cell class by the kind of search result and dequeues a cell of that class.
 * registerCells() must have run on the list before, since cells are requested by class name.
 */
#include "quellan/search/SearchResultsCollectionViewDataSource.h"

#include "quellan/search/ContentSearchResultCollectionViewCell.h"
#include "quellan/search/EditorialSearchResultCollectionViewCell.h"
#include "quellan/search/InAppPurchaseSearchResultCollectionViewCell.h"

namespace quellan {

namespace {

const ui::CellClass& cellClass(const SearchResult& result) {
    using Result = SearchResult;
    if (std::holds_alternative<Result::Editorial>(result.value))
        return EditorialSearchResultCollectionViewCell::cellClass;
    if (std::holds_alternative<Result::InAppPurchase>(result.value))
        return InAppPurchaseSearchResultCollectionViewCell::cellClass;
    // Plain content and advertisements share this cell. A new kind of result would also end up
    // here unless it gets a case above.
    return ContentSearchResultCollectionViewCell::cellClass;
}

}  // namespace

void SearchResultsCollectionViewDataSource::registerCells(ui::CollectionView& list) {
    // Has to list each class that cellClass() can return.
    for (const ui::CellClass* each :
         {&ContentSearchResultCollectionViewCell::cellClass, &EditorialSearchResultCollectionViewCell::cellClass,
          &InAppPurchaseSearchResultCollectionViewCell::cellClass})
        list.registerCell(*each);
}

Ref<ui::CollectionViewCell> SearchResultsCollectionViewDataSource::cellForItem(ui::CollectionView& list,
                                                                               ui::IndexPath path) {
    return list.dequeueCell(cellClass(*presenter_->result(path)).name, path);
}

}  // namespace quellan
