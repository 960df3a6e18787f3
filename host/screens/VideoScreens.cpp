#include "host/screens/OpenScreen.h"
#include "host/screens/Visit.h"
#include "platform/base/MainQueue.h"
#include "platform/media/AudioOutput.h"
#include "quellan/video/VideoView.h"

namespace host {

using namespace ui;

namespace {

using Act = SampleScreen::Act;

Act settingVolume(double volume) {
    return [=](Window&) { AudioOutput::setVolume(volume); };
}

// Taps the first video that plays, above its buttons.
void tappingVideo(Window& window) {
    auto videos = viewsIn<quellan::VideoView>(window);
    std::erase_if(videos, [](const auto* video) { return !video->isPlaying(); });
    Size size = videos.at(0)->bounds().size();
    tap(convertPoint({size.width / 2, size.height / 4}, videos[0], nullptr));
}

// Drags the full-screen video away half way. The second step releases it.
std::vector<SampleScreen::Step> draggingOut() {
    auto finger = std::make_shared<Touch*>();
    auto drag = [finger](Window& window) {
        Point middle = window.bounds().center();
        *finger = &Window::touchDown(middle);
        for (double way : {20, 50, 90}) {
            MainQueue::runFor(1 / 60.0);
            Window::touchMove(**finger, middle + Point(way / 3, way));
        }
    };
    auto letGo = [finger](Window&) { Window::touchUp(**finger, (*finger)->location()); };
    return {{"half-dragged-out", drag, 0.5}, {"let-go", letGo, 1}};
}

// Exchanges the window's width and height, as when a phone is rotated.
void turning(Window& window) {
    Size size = window.bounds().size();
    Setting{{size.height, size.width}}.apply();
}

// Performs steps on a full-screen video. Pass only a few: the video leaves full screen when it ends.
SampleScreen fullScreen(std::string name, std::vector<SampleScreen::Step> steps) {
    return visit(std::move(name), {{settingVolume(0.3), tappingVideo}, "page/videos"}, std::move(steps));
}

}  // namespace

std::vector<SampleScreen> videoScreens() {
    return {
        inAllVariants(visit("videos", {.address = "page/videos"},
                            {scrolledTo("scrolled-on", 0.3), scrolledToText("sideways", "One after the Other"),
                             scrolledToText("at-rest", "When Asked"), scrolledTo("end", 1)})),
        visit("videos-way-in", {.address = "page/videos"}, {{"half", tappingVideo, 0.05}}),
        fullScreen("videos-full-screen", {{"without-controls", wait}, {"volume", settingVolume(0.7), 0.5}}),
        fullScreen("videos-full-screen-turned", {{"new-size", turning, 1}}),
        fullScreen("videos-full-screen-dragged", draggingOut()),
        visit("video-page", {.address = "video/trailers/snail-regatta"}, {{"without-controls", wait}}),
        visit("video-page-broken", {.address = "video/scenes/observatory"}, {{"done", tapping("Done")}}),
    };
}

}  // namespace host
