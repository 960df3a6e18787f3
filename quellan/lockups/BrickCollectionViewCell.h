/*
 * Declares the cell for bricks, which consists of one image view. The static functions supply
 * sizes for lists, shelves and prefetching from the shared aspect ratio, before a cell exists. An
 * existing cell offers its image view and the size wanted for it, so the image can be loaded from
 * outside.
 */
#pragma once

#include "kit/models/Brick.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/views/AspectRatio.h"

namespace quellan {

// A wide image that opens another page. Has no labels, since the texts are part of the image.
class BrickCollectionViewCell : public ui::CollectionViewCell,
                                public ModelView<BrickCollectionViewCell, Brick>,
                                public CellWithArtworkView {
public:
    static const ModelViewClass cellClass;
    // Horizontal part first. All item sizes are derived from it, so changing it here changes
    // lists, shelves and prefetching together.
    static constexpr AspectRatio artworkAspectRatio{11, 7};

    static std::optional<ArtworkSize> artworkPrefetchSize(ModelViewLayoutAxis axis, ui::Size fitting,
                                                          const PageTraitEnvironment& page);
    static ui::Size size(const Brick& brick, ui::Size fitting, bool isLastItem, const PageTraitEnvironment& page);
    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                       const PageTraitEnvironment& page, ui::Size);

    BrickCollectionViewCell();

    void apply(Brick& brick, ModelViewLayoutAxis axis, bool isLastItem, const Hints& hints,
               const PageTraitEnvironment& page);

    Ref<ArtworkView> artworkView() const override { return artworkView_; }
    // Computed from the cell's current geometry on each call rather than stored, so it follows a
    // resize.
    ui::Size preferredArtworkSize() const override;

    void layoutSubviews() override;

private:
    const Ref<ArtworkView> artworkView_;
};

}  // namespace quellan
