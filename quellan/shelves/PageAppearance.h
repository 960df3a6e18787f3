#pragma once

#include "kit/presenters/MetricsPagePresenter.h"
#include "quellan/Kit.h"
#include "quellan/shelves/PreparationObserver.h"
#include "quellan/video/VideoPlaybackCoordinator.h"

namespace quellan {

// A store page's time on the screen: its videos play by themselves, and those who count and time appearances are told.
// The page makes one call at each of these moments.
class PageAppearance {
public:
    PageAppearance(Ref<MetricsPagePresenter> presenter, const Ref<ArtworkLoader>& artworkLoader,
                   Ref<VideoPlaybackCoordinator> videos);

    void begin();
    void loadingDidEnd();  // with content, perhaps for the first time since it began
    void contentDidChange(PreparationObserver& layout, std::function<void()> layoutDidEnd);
    void end();

private:
    const Ref<MetricsPagePresenter> presenter_;
    const Ref<VideoPlaybackCoordinator> videos_;
    bool isOnScreen_ = false;
};

}  // namespace quellan
