#include "quellan/lockups/LargeLockupCollectionViewCell.h"

namespace quellan {

constinit const ModelViewClass LargeLockupCollectionViewCell::cellClass =
    modelViewClass<LargeLockupCollectionViewCell>("LargeLockupCollectionViewCell");

std::optional<ArtworkSize> LargeLockupCollectionViewCell::artworkPrefetchSize(ModelViewLayoutAxis, ui::Size,
                                                                              PageTraits page) {
    return ArtworkSize{{itemWidth(page), itemWidth(page)}, ui::ContentMode::bottom};
}

}  // namespace quellan
