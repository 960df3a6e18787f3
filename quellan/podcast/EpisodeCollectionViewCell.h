#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/podcast/EpisodeModelView.h"

namespace quellan {

// An episode without artwork, in a collection.
class EpisodeCollectionViewCell : public EpisodeModelView<EpisodeCollectionViewCell, ui::CollectionViewCell> {
public:
    static const ModelViewClass cellClass;
};

}  // namespace quellan
