/*
 * Defines the cellClass record of the collection cell for episodes without artwork.
 */
#include "quellan/podcast/EpisodeCollectionViewCell.h"

namespace quellan {

constinit const ModelViewClass EpisodeCollectionViewCell::cellClass =
    modelViewClass<EpisodeCollectionViewCell>("EpisodeCollectionViewCell");

}  // namespace quellan
