#pragma once

#include "kit/presenters/MetricsPagePresenter.h"
#include "quellan/Kit.h"
#include "quellan/shelves/PreparationObserver.h"
#include "quellan/video/VideoPlaybackCoordinator.h"

namespace quellan {

// Autoplays a page's videos while the page is visible, and reports its appearances and loading times as metrics. Call
// begin() when the page has appeared, and end() when it disappears.
class PageAppearance {
public:
    PageAppearance(Ref<MetricsPagePresenter> presenter, const Ref<ArtworkLoader>& artworkLoader,
                   Ref<VideoPlaybackCoordinator> videos);

    void begin();
    void loadingDidEnd();  // reports the appearance again, now with content
    void contentDidChange(PreparationObserver& layout, std::function<void()> layoutDidEnd);
    void end();

private:
    const Ref<MetricsPagePresenter> presenter_;
    const Ref<VideoPlaybackCoordinator> videos_;
    bool isOnScreen_ = false;
};

}  // namespace quellan
