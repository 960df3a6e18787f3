#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/podcast/PodcastLockupModelView.h"

namespace quellan {

// A podcast lockup in a collection.
class PodcastLockupCollectionViewCell : public PodcastLockupModelView<ui::CollectionViewCell> {
public:
    static const ui::CellClass cellClass;
};

}  // namespace quellan
