/*
 * Defines the cell class through which a table creates quick-play tiles by makeCell.
 */
#include "quellan/podcast/QuickPlayTableViewCell.h"

namespace quellan {

constinit const ui::CellClass QuickPlayTableViewCell::cellClass{"QuickPlayTableViewCell",
                                                                ui::makeCell<QuickPlayTableViewCell>};

}  // namespace quellan
