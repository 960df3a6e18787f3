#pragma once

#include "quellan/lockups/SmallLockupView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/video/VideoView.h"

namespace quellan {

// An app with its trailer: tagline, video and small lockup, from top to bottom.
class AppTrailerLockupView : public ui::View {
public:
    static double preferredHeight(const PageTraitEnvironment& page);  // at the page's column width, for all apps
    static double videoHeight(double width);                          // the same for all videos

    explicit AppTrailerLockupView(const ui::Rect& frame = {});

    void apply(const AppTrailersLockup& lockup);  // sets all but the images

    DynamicTypeLabel& taglineLabel() const { return *taglineLabel_; }
    VideoView& videoView() const { return videoContainer_->view(); }
    SmallLockupView& lockupView() const { return *lockupView_; }

    void layoutSubviews() override;

private:
    const Ref<DynamicTypeLabel> taglineLabel_;
    const Ref<TransitionViewContainer<VideoView>> videoContainer_;
    const Ref<SmallLockupView> lockupView_ = make<SmallLockupView>();
};

}  // namespace quellan
