/*
 * Reports when a page appears and disappears to its metrics and page render, and resumes or pauses
 * automatic video playback along with it. begin() and end() are meant to alternate; isOnScreen_
 * records which came last.
 */
#include "quellan/shelves/PageAppearance.h"

#include "platform/base/Date.h"

namespace quellan {

using enum MetricsEvent::PageLifecycleInvocationPoint;

PageAppearance::PageAppearance(Ref<MetricsPagePresenter> presenter, const Ref<ArtworkLoader>& artworkLoader,
                               Ref<VideoPlaybackCoordinator> videos)
    : presenter_(std::move(presenter)), videos_(std::move(videos)) {
    presenter_->pendingPageRender()->observe(artworkLoader);
}

void PageAppearance::begin() {
    isOnScreen_ = true;
    presenter_->sendEvents(appear);
    presenter_->pendingPageRender()->setAppearTime(ui::Date::now().secondsSince1970);
    videos_->resumeAutoPlayVideo();
}

void PageAppearance::loadingDidEnd() {
    // Off screen, nothing is sent, since begin() sends these events when the page is shown.
    if (isOnScreen_) presenter_->sendEvents(appear);
}

// The page counts as incomplete until the new layout has requested its images, and these are loaded.
void PageAppearance::contentDidChange(PreparationObserver& layout, std::function<void()> layoutDidEnd) {
    Ref<PendingPageRender> render = presenter_->pendingPageRender();
    render->setLayoutPending(true);
    // The block holds the render itself and not this object, so it can still finish the render if
    // this object is gone by then.
    layout.observeNextPreparation([render, layoutDidEnd = std::move(layoutDidEnd)] {
        layoutDidEnd();
        render->setLayoutPending(false);
    });
}

void PageAppearance::end() {
    isOnScreen_ = false;
    presenter_->sendEvents(disappear);
    presenter_->pendingPageRender()->setDisappearTime(ui::Date::now().secondsSince1970);
    videos_->pauseAutoPlayVideo();
}

}  // namespace quellan
