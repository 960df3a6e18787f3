/*
 * Shows an app showcase in a cell that the surrounding list can treat as a model view with artwork
 * and video. The static functions work without an instance, so sizes and prefetching need no cell.
 * An instance gets its content through apply(), while its artwork is fetched and forgotten by
 * separate calls.
 */
#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/lockups/AppShowcaseLockupView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/video/VideoPlaybackCoordinator.h"
#include "quellan/video/VideoView.h"
#include "quellan/views/TransitionViewContainer.h"

namespace quellan {

// An app's lockup with a video beside it or, in large showcases, a landscape video below it.
class AppShowcaseCollectionViewCell : public ui::CollectionViewCell,
                                      public ModelView<AppShowcaseCollectionViewCell, AppShowcase>,
                                      public virtual CellWithManagedArtwork,
                                      public virtual VideoViewProviding {
public:
    static const ModelViewClass cellClass;

    static void prefetchArtwork(const std::vector<Ref<ModelProtocol>>& items, ModelViewLayoutAxis, ui::Size fitting,
                                const PageTraitEnvironment&, ArtworkLoader& loader);
    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, const PageTraitEnvironment&,
                                            ModelViewLayoutAxis) {
        // A definite zero rather than nullopt; the neighbouring shelf's type and the axis make no
        // difference.
        return 0;
    }
    static ui::Size size(const AppShowcase& showcase, ui::Size fitting, bool, const PageTraitEnvironment& page);

    AppShowcaseCollectionViewCell();

    void apply(AppShowcase& showcase, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment&);

    AppShowcaseLockupView& lockupView() const { return *lockupView_; }
    // Asks the container each time, so callers get the view that it holds at that moment.
    Ref<VideoView> videoView() const override { return videoContainer_->view(); }

    void fetchManagedArtwork(const Ref<ModelProtocol>& model, ArtworkLoader& loader) override;
    void forgetManagedArtworkFetch(ArtworkLoader& loader) override;

    void prepareForReuse() override;
    void layoutSubviews() override;

private:
    // Both references are const: the cell keeps the same lockup view and container while their
    // content is replaced on reuse.
    const Ref<AppShowcaseLockupView> lockupView_ = make<AppShowcaseLockupView>();
    const Ref<TransitionViewContainer<VideoView>> videoContainer_;
    std::optional<AspectRatio> videoShape_;  // nullopt without a video
};

}  // namespace quellan
