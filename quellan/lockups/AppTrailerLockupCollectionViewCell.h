/*
 * Declares the cell that connects the trailer lockup view to shelves, artwork loading and video
 * playback. Shelf code uses the static size functions first, then applies a model to a cell, and
 * fetches or forgets images as separate steps. All of these act on one lockup view that lives as
 * long as the cell.
 */
#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/lockups/AppTrailerLockupView.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/video/VideoPlaybackCoordinator.h"

namespace quellan {

// An app with its trailer, for horizontal shelves.
class AppTrailerLockupCollectionViewCell : public ui::CollectionViewCell,
                                           public ModelView<AppTrailerLockupCollectionViewCell, AppTrailersLockup>,
                                           public virtual CellWithManagedArtwork,
                                           public virtual VideoViewProviding {
public:
    static const ModelViewClass cellClass;

    static ui::Size size(const AppTrailersLockup& lockup, ui::Size fitting, bool, const PageTraitEnvironment& page);
    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                       const PageTraitEnvironment& page, ui::Size);

    AppTrailerLockupCollectionViewCell();

    // Passes on the lockup alone, since axis, hints and page do not change the content. Images are
    // left to fetchManagedArtwork.
    void apply(AppTrailersLockup& lockup, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment&) {
        appTrailerLockup_->apply(lockup);
    }

    AppTrailerLockupView& appTrailerLockup() const { return *appTrailerLockup_; }
    // Hands out the very view that the lockup displays, so fetching, forgetting and reuse all act
    // on what is on screen.
    Ref<VideoView> videoView() const override { return appTrailerLockup_->videoView(); }

    void fetchManagedArtwork(const Ref<ModelProtocol>& model, ArtworkLoader& loader) override;
    void forgetManagedArtworkFetch(ArtworkLoader& loader) override;

    void prepareForReuse() override;
    void layoutSubviews() override;

private:
    const Ref<AppTrailerLockupView> appTrailerLockup_ = make<AppTrailerLockupView>();
};

}  // namespace quellan
