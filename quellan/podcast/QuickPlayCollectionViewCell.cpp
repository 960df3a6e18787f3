/*
 * Defines the cell class through which a collection creates quick-play tiles by makeCell.
 */
#include "quellan/podcast/QuickPlayCollectionViewCell.h"

namespace quellan {

constinit const ui::CellClass QuickPlayCollectionViewCell::cellClass{"QuickPlayCollectionViewCell",
                                                                     ui::makeCell<QuickPlayCollectionViewCell>};

}  // namespace quellan
