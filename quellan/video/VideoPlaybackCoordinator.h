#pragma once

#include "platform/views/Responder.h"
#include "quellan/video/ScrollViewDelegateCoordinator.h"

namespace quellan {

class VideoView;

// A cell or view with a video in it.
class VideoViewProviding {
public:
    virtual ~VideoViewProviding() = default;

    virtual Ref<VideoView> videoView() const = 0;
};

// Plays the videos of a page, one at a time, as they are scrolled into sight. It knows those that are displayed.
class VideoPlaybackCoordinator : public ui::Object, public virtual ScrollCoordinatorProtocol {
public:
    virtual void registerVideo(const Ref<VideoViewProviding>& provider) = 0;
    virtual void unregisterVideo(const Ref<VideoViewProviding>& provider) = 0;
};

class VideoPlaybackCoordinatorProvider {
public:
    virtual ~VideoPlaybackCoordinatorProvider() = default;

    virtual Ref<VideoPlaybackCoordinator> videoPlaybackCoordinator() const = 0;  // none: that of a page further out
};

Ref<VideoPlaybackCoordinator> nearestVideoPlaybackCoordinator(ui::Responder& responder);

// For every cell or view that comes onto a page and leaves it: the page's coordinator hears of its video, if it has
// one.
void registerVideo(const Ref<ui::View>& displayed);
void unregisterVideo(const Ref<ui::View>& displayed);

}  // namespace quellan
