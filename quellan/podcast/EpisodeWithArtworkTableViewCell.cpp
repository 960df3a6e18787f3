/*
 * Defines the cellClass record of the table cell that shows an episode with its artwork.
 */
#include "quellan/podcast/EpisodeWithArtworkTableViewCell.h"

namespace quellan {

constinit const ModelViewClass EpisodeWithArtworkTableViewCell::cellClass =
    modelViewClass<EpisodeWithArtworkTableViewCell>("EpisodeWithArtworkTableViewCell");

}  // namespace quellan
