/*
 * Defines the cellClass record of the collection cell that shows an episode with its artwork.
 */
#include "quellan/podcast/EpisodeWithArtworkCollectionViewCell.h"

namespace quellan {

constinit const ModelViewClass EpisodeWithArtworkCollectionViewCell::cellClass =
    modelViewClass<EpisodeWithArtworkCollectionViewCell>("EpisodeWithArtworkCollectionViewCell");

}  // namespace quellan
