/*
 * Defines the class object with which tables register this cell and make it.
 */
#include "quellan/podcast/PodcastLockupTableViewCell.h"

namespace quellan {

constinit const ui::CellClass PodcastLockupTableViewCell::cellClass{"PodcastLockupTableViewCell",
                                                                    ui::makeCell<PodcastLockupTableViewCell>};

}  // namespace quellan
