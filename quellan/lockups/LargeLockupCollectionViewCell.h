#pragma once

#include "quellan/lockups/ArtworkOverTextCell.h"

namespace quellan {

// A show, an episode or an app of a shelf, with large artwork.
class LargeLockupCollectionViewCell : public ArtworkOverTextCell,
                                      public ModelView<LargeLockupCollectionViewCell, Lockup> {
public:
    static const ModelViewClass cellClass;

    using ArtworkOverTextCell::horizontalShelfLayout;
    static std::optional<ArtworkSize> artworkPrefetchSize(ModelViewLayoutAxis, ui::Size, PageTraits page);
    static ui::Size size(const Lockup&, ui::Size, bool, PageTraits page) { return itemSize(page); }

    void apply(Lockup& lockup, ModelViewLayoutAxis, bool, Hints, PageTraits page) { show(lockup, page); }

    ui::ContentMode uncroppedContentMode() const override { return ui::ContentMode::bottom; }
};

}  // namespace quellan
