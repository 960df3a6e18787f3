#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/podcast/EpisodeModelView.h"

namespace quellan {

// An episode with its artwork, in a collection.
class EpisodeWithArtworkCollectionViewCell
    : public EpisodeWithArtworkModelView<EpisodeWithArtworkCollectionViewCell, ui::CollectionViewCell> {
public:
    static const ModelViewClass cellClass;
};

}  // namespace quellan
