/*
 * Stacks a tagline, a video and a small lockup, and computes the height this stack needs without
 * looking at a particular app. The height calculation and layoutSubviews add up the same parts, so
 * a change to one has to be repeated in the other. Applying a lockup sets texts and video options
 * and then requests a new layout.
 */
#include "quellan/lockups/AppTrailerLockupView.h"

#include "platform/views/Device.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"
#include "quellan/video/VideoContent.h"

namespace quellan {

namespace {

// Width first, then height: at a width of 320 a phone video is 180 high and a tablet video 240.
constexpr AspectRatio phoneVideoAspectRatio{16, 9}, padVideoAspectRatio{4, 3};
constexpr Dimension taglineBaselineHeight{22, FontUseCase::lockupTagline};  // from the top edge to the baseline

}  // namespace

// The device alone picks the ratio, not the video, so lockups side by side keep their parts
// aligned.
double AppTrailerLockupView::videoHeight(double width) {
    bool isTablet = ui::Device::current().idiom() == ui::InterfaceIdiom::tablet;
    return (isTablet ? padVideoAspectRatio : phoneVideoAspectRatio).sizeAcross(width).height;
}

// The tagline counts only down to its baseline, because layoutSubviews measures the gap to the
// video from there. The two spaces are the gaps above and below the video.
double AppTrailerLockupView::preferredHeight(const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    return taglineBaselineHeight.value(traits) + videoHeight(page.pageColumnWidth()) +
           SmallLockupView::preferredHeight(traits) + 2 * Dimension::bodySpace16.value(traits);
}

AppTrailerLockupView::AppTrailerLockupView(const ui::Rect& frame)
    : View(frame),
      taglineLabel_(make<DynamicTypeLabel>(FontUseCase::lockupTagline)),
      videoContainer_(make<TransitionViewContainer<VideoView>>(make<VideoView>(VideoConfiguration()))) {
    taglineLabel_->setTextColor(Theme::secondaryTextColor);
    addSubviews({taglineLabel_, videoContainer_, lockupView_});
}

void AppTrailerLockupView::apply(const AppTrailersLockup& lockup) {
    taglineLabel_->setText(lockup.tagline);
    // Hiding does not close the gap: layoutSubviews still reserves the video's height, which keeps
    // the lockup below in line with its neighbours.
    videoContainer_->setHidden(!lockup.video);
    showVideo(videoView(), lockup.video,
              {.aspectRatio = previewAspectRatio(lockup.video),
               .showAudioControl = true,
               .canPlayFullScreen = true,
               .allowsAutoPlay = lockup.allowsAutoPlay,
               .looping = lockup.looping,
               .roundedCorners = true});
    lockupView_->apply(lockup);
    // The tagline's height and the lockup's size are measured again during layout, so new content
    // needs a new pass.
    setNeedsLayout();
}

void AppTrailerLockupView::layoutSubviews() {
    View::layoutSubviews();
    ui::Rect content = marginRect(*this);
    double space = Dimension::bodySpace16.value(traitCollection());
    double taglineHeight = taglineLabel_->sizeThatFits(content.size()).height;
    taglineLabel_->setFrame({content.x, content.y, content.width, taglineHeight});
    // The frames must be set from top to bottom: this one reads the baseline of the tagline just
    // placed, and the lockup below reads the bottom edge of this one.
    videoContainer_->setFrame(
        {content.x, taglineLabel_->lastBaselineMaxY() + space, content.width, videoHeight(content.width)});
    lockupView_->setFrame(
        {{content.x, videoContainer_->frame().maxY() + space}, lockupView_->sizeThatFits(content.size())});
}

}  // namespace quellan
