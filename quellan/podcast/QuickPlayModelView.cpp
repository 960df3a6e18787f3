/*
 * Defines the cell classes of the quick-play tiles for collections and tables; constinit
 * guarantees that they are initialized before any dynamic initializer runs.
 */
#include "quellan/podcast/QuickPlayModelView.h"

namespace quellan {

constinit const ui::CellClass QuickPlayCollectionViewCell::cellClass{"QuickPlayCollectionViewCell",
                                                                     ui::makeCell<QuickPlayCollectionViewCell>};
constinit const ui::CellClass QuickPlayTableViewCell::cellClass{"QuickPlayTableViewCell",
                                                                ui::makeCell<QuickPlayTableViewCell>};

}  // namespace quellan
