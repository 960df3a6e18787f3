/*
 * Declares a cell that combines the framed layout of its base with a video view and a preview
 * image that is loaded on request. Shelves use the static functions to prefetch and measure, and
 * apply() to fill a cell for its axis. Fetching and forgetting the preview are separate calls, so
 * loading can be started and stopped without applying the model again. Fetching relies on the area
 * stored by the last apply().
 */
#pragma once

#include "quellan/product/FramedMediaCollectionViewCell.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/video/VideoCollectionViewCell.h"

namespace quellan {

// A video in an article or in a horizontal shelf.
class FramedVideoCollectionViewCell : public FramedMediaCollectionViewCell,
                                      public ModelView<FramedVideoCollectionViewCell, FramedVideo>,
                                      public CellWithManagedArtwork,
                                      public virtual VideoViewProviding {
public:
    static const ModelViewClass cellClass;

    static void prefetchArtwork(const std::vector<Ref<ModelProtocol>>& items, ModelViewLayoutAxis axis,
                                ui::Size fitting, const PageTraitEnvironment& page, ArtworkLoader& loader);
    static SideInsets horizontalInsets(SideInsets, const PageTraitEnvironment&) { return {}; }
    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, const PageTraitEnvironment&,
                                            ModelViewLayoutAxis) {
        // Empty rather than 0: the cell states no spacing of its own, whatever follows it.
        return {};
    }
    static ui::Size size(const FramedVideo& framedVideo, ui::Size fitting, bool, const PageTraitEnvironment& page);
    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                       const PageTraitEnvironment& page, ui::Size);

    FramedVideoCollectionViewCell();

    void apply(FramedVideo& framedVideo, ModelViewLayoutAxis axis, bool, const Hints&,
               const PageTraitEnvironment& page);

    // Taken from the container at each call instead of being stored, so there is no second
    // reference to keep in step.
    Ref<VideoView> videoView() const override { return videoContainer_->view(); }

    void fetchManagedArtwork(const Ref<ModelProtocol>& model, ArtworkLoader& loader) override;
    void forgetManagedArtworkFetch(ArtworkLoader& loader) override;

    void prepareForReuse() override;

private:
    static ui::Size videoSize(const FramedVideo& framedVideo, ModelViewLayoutAxis axis, double width,
                              const PageTraitEnvironment& page);

    explicit FramedVideoCollectionViewCell(const Ref<VideoTransitionViewContainer>& videoContainer);

    // Also the view that the base lays out. It stays the same for the cell's whole life; just its
    // content changes.
    const Ref<VideoTransitionViewContainer> videoContainer_;
    // Area of the video as of the last apply(), without margins and caption. The preview's size is
    // calculated from it.
    ui::Size videoSize_;
};

}  // namespace quellan
