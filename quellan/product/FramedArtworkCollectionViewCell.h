/*
 * Declares a list cell for one image on top of the base that lays out media and caption. A shelf
 * can measure, space and prefetch items through the static functions, before a cell exists;
 * apply() then fills an instance with its model. The artwork view and its preferred size are
 * exposed through overrides, so that code outside the cell can load the image.
 */
#pragma once

#include "quellan/product/FramedMediaCollectionViewCell.h"
#include "quellan/shelves/CellWithArtwork.h"

namespace quellan {

// An image in an article.
class FramedArtworkCollectionViewCell : public FramedMediaCollectionViewCell,
                                        public ModelView<FramedArtworkCollectionViewCell, FramedArtwork>,
                                        public CellWithArtworkView {
public:
    static const ModelViewClass cellClass;

    static void prefetchArtwork(const std::vector<Ref<ModelProtocol>>& items, ModelViewLayoutAxis, ui::Size fitting,
                                const PageTraitEnvironment& page, ArtworkLoader& loader);
    static SideInsets horizontalInsets(SideInsets, const PageTraitEnvironment&) { return {}; }
    static std::optional<double> spaceBelow(std::optional<ShelfContentType> next, bool nextHasTitle,
                                            const PageTraitEnvironment& page, ModelViewLayoutAxis axis) {
        return ModelView::spaceBelow(next, nextHasTitle, page, axis).value_or(0);  // no space unless a title follows
    }
    static ui::Size size(const FramedArtwork& framedArtwork, ui::Size fitting, bool, const PageTraitEnvironment& page);

    FramedArtworkCollectionViewCell();

    void apply(FramedArtwork& framedArtwork, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment& page);

    Ref<ArtworkView> artworkView() const override { return artworkView_; }
    ui::Size preferredArtworkSize() const override { return preferredArtworkSize_; }

private:
    // Bases are constructed before members, so a view that both the base and artworkView_ refer to
    // has to exist beforehand and arrive as a parameter.
    explicit FramedArtworkCollectionViewCell(const Ref<ArtworkView>& artworkView);

    const Ref<ArtworkView> artworkView_;
    ui::Size preferredArtworkSize_;
};

}  // namespace quellan
