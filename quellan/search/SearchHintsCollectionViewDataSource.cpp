/*
 * Supplies an unfilled reusable cell for each hint; the cell class must be registered with the
 * list first, which SearchHintsViewController::viewDidLoad() does.
 */
#include "quellan/search/SearchHintsCollectionViewDataSource.h"

#include "quellan/views/DetailCollectionViewCell.h"

namespace quellan {

Ref<ui::CollectionViewCell> SearchHintsCollectionViewDataSource::cellForItem(ui::CollectionView& list,
                                                                             ui::IndexPath path) {
    return list.dequeueCell(DetailCollectionViewCell::cellClass.name, path);
}

}  // namespace quellan
