#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/video/VideoPlaybackCoordinator.h"
#include "quellan/video/VideoView.h"

namespace quellan {

// The home of a video in a page.
class VideoTransitionViewContainer : public TransitionViewContainer<VideoView>, public virtual VideoViewProviding {
public:
    using TransitionViewContainer::TransitionViewContainer;

    Ref<VideoView> videoView() const override { return view(); }
};

// A video in a list. Whoever shows the cell gives its view the video.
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
