#pragma once

#include "quellan/lockups/ArtworkOverTextCell.h"
#include "quellan/shelves/AnyModelView.h"

namespace quellan {

// A show, an episode or an app in a shelf, with large artwork. Two items fit into a column of the page.
class LargeLockupCollectionViewCell : public ArtworkOverTextCell,
                                      public ModelView<LargeLockupCollectionViewCell, Lockup> {
public:
    static const ModelViewClass cellClass;

    static std::optional<ArtworkSize> artworkPrefetchSize(ModelViewLayoutAxis, ui::Size,
                                                          const PageTraitEnvironment& page);
    static ui::Size size(const Lockup&, ui::Size, bool, const PageTraitEnvironment& page);
    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                       const PageTraitEnvironment& page, ui::Size);

    void apply(Lockup& lockup, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment& page);

    ui::ContentMode uncroppedContentMode() const override { return ui::ContentMode::bottom; }
};

}  // namespace quellan
