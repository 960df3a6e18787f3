#include "quellan/search/SearchResultsCollectionViewDataSource.h"

#include "platform/base/Cases.h"
#include "quellan/search/ContentSearchResultCollectionViewCell.h"
#include "quellan/search/EditorialSearchResultCollectionViewCell.h"
#include "quellan/search/InAppPurchaseSearchResultCollectionViewCell.h"

namespace quellan {

namespace {

const ui::CellClass& cellClass(const SearchResult& result) {
    return std::visit(
        ui::Cases{
            [](const SearchResult::Editorial&) -> auto& { return EditorialSearchResultCollectionViewCell::cellClass;
}
, [](const SearchResult::InAppPurchase&) -> auto& { return InAppPurchaseSearchResultCollectionViewCell::cellClass; }
, [](const auto&) -> auto& { return ContentSearchResultCollectionViewCell::cellClass; }
,
}  // namespace
,
        result.value);
}  // namespace quellan

}  // namespace

void SearchResultsCollectionViewDataSource::registerCells(ui::CollectionView& list) {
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
