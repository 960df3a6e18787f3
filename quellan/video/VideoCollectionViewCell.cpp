/*
 * Holds one video view for the lifetime of a list cell, inside the container to which it returns
 * from full screen. The view starts with a default configuration, and reuse resets it rather than
 * replacing it.
 */
#include "quellan/video/VideoCollectionViewCell.h"

#include "platform/lists/CellClass.h"

namespace quellan {

constinit const ui::CellClass VideoCollectionViewCell::cellClass{"VideoCollectionViewCell",
                                                                 ui::makeCell<VideoCollectionViewCell>};

VideoCollectionViewCell::VideoCollectionViewCell()
    : videoContainer_(make<VideoTransitionViewContainer>(make<VideoView>(VideoConfiguration{}))) {
    contentView().setLayoutMargins({});
    contentView().addSubview(videoContainer_);
}

void VideoCollectionViewCell::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    videoView()->prepareForReuse();
}

void VideoCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    // Follows the margins, which the constructor empties so that the video fills the cell.
    videoContainer_->setFrame(contentView().bounds().inset(contentView().layoutMargins()));
}

}  // namespace quellan
