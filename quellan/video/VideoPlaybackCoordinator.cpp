#include "quellan/video/VideoPlaybackCoordinator.h"

namespace quellan {

Ref<VideoPlaybackCoordinator> nearestVideoPlaybackCoordinator(ui::Responder& responder) {
    return ui::firstInChain(responder, [](ui::Responder& each) {
        auto provider = ui::as<VideoPlaybackCoordinatorProvider>(each);
        return provider ? provider->videoPlaybackCoordinator() : nullptr;
    });
}

void registerVideo(const Ref<ui::View>& displayed) {
    auto provider = ui::as<VideoViewProviding>(displayed);
    auto coordinator = provider ? nearestVideoPlaybackCoordinator(*displayed) : nullptr;
    if (coordinator) coordinator->registerVideo(provider);
}

void unregisterVideo(const Ref<ui::View>& displayed) {
    auto provider = ui::as<VideoViewProviding>(displayed);
    auto coordinator = provider ? nearestVideoPlaybackCoordinator(*displayed) : nullptr;
    if (coordinator) coordinator->unregisterVideo(provider);
}

}  // namespace quellan
