/*
 * Defines the cellClass record of the table cell for episodes without artwork.
 */
#include "quellan/podcast/EpisodeTableViewCell.h"

namespace quellan {

constinit const ModelViewClass EpisodeTableViewCell::cellClass =
    modelViewClass<EpisodeTableViewCell>("EpisodeTableViewCell");

}  // namespace quellan
