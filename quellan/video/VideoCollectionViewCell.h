#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/video/VideoPlaybackCoordinator.h"
#include "quellan/video/VideoView.h"

namespace quellan {

// A video's container on its page, to which the video returns from full screen.
class VideoTransitionViewContainer : public TransitionViewContainer<VideoView>, public virtual VideoViewProviding {
public:
    using TransitionViewContainer::TransitionViewContainer;

    Ref<VideoView> videoView() const override { return view(); }
};

// A cell with a video, which the owner sets on videoView().
class VideoCollectionViewCell : public ui::CollectionViewCell, public virtual VideoViewProviding {
public:
    static const ui::CellClass cellClass;

    VideoCollectionViewCell();

    Ref<VideoView> videoView() const override { return videoContainer_->view(); }

    void prepareForReuse() override;
    void layoutSubviews() override;

private:
    Ref<VideoTransitionViewContainer> videoContainer_;
};

}  // namespace quellan
