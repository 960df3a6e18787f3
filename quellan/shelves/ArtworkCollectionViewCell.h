/*
 * Combines two roles in one cell: ModelView supplies sizing and shelf spacing for an Artwork
 * model, and CellWithArtworkView loads the image into the view returned here.
 */
#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"

namespace quellan {

// An image across the whole width of the page, as high as its aspect ratio requires.
class ArtworkCollectionViewCell : public ui::CollectionViewCell,
                                  public ModelView<ArtworkCollectionViewCell, Artwork>,
                                  public CellWithArtworkView {
public:
    static const ModelViewClass cellClass;

    static ui::Size size(const Artwork& artwork, ui::Size fitting, bool isLastItem, const PageTraitEnvironment& page);
    // Drops the proposed insets so that the image reaches both edges.
    static SideInsets horizontalInsets(SideInsets, const PageTraitEnvironment&) { return {}; }
    // Zero differs from nullopt here: it settles the gap, so spaceAbove() of the next shelf is not
    // consulted.
    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, const PageTraitEnvironment&,
                                            ModelViewLayoutAxis) {
        return 0;
    }

    ArtworkCollectionViewCell();

    Ref<ArtworkView> artworkView() const override { return artworkView_; }
    // Taken from the current frame, so the cell must have its final size before fetchArtwork() is
    // called.
    ui::Size preferredArtworkSize() const override { return frame().size(); }

    void prepareForReuse() override;
    void layoutSubviews() override;

private:
    const Ref<ArtworkView> artworkView_;
};

}  // namespace quellan
