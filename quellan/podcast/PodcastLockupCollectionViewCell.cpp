/*
 * Defines the class object with which lists register this cell and dequeue it by name.
 */
#include "quellan/podcast/PodcastLockupCollectionViewCell.h"

namespace quellan {

constinit const ui::CellClass PodcastLockupCollectionViewCell::cellClass{"PodcastLockupCollectionViewCell",
                                                                         ui::makeCell<PodcastLockupCollectionViewCell>};

}  // namespace quellan
