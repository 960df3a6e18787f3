/*
 * Plays a film in a container on a page, takes it to full screen and back by taps, drags and
 * dismissal, and checks its place, sound, playback and controls. The same VideoView moves between
 * its container and the full-screen page, so the tests follow it by one pointer and compare places
 * in window coordinates. Each test calls openPage() first and goFullScreen() after it. Time passes
 * in runFor(), and several taps depend on how many seconds have run so far.
 */
#include "platform/base/Application.h"
#include "platform/media/AudioOutput.h"
#include "platform/media/MediaCatalogue.h"
#include "platform/media/Player.h"
#include "quellan/video/VideoCollectionViewCell.h"
#include "quellan/video/VideoPlaybackCoordinator.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

constexpr ui::Rect home(20, 100, 160, 90);

class FullScreenVideoTest : public ui::WindowTest {
protected:
    FullScreenVideoTest() {
        // The catalogue is shared, so the destructor clears it again. The 60 seconds are what the
        // controls show as "01:00".
        ui::MediaCatalogue::shared().set(film, {.duration = 60, .size = {1600, 900}});
        ui::AudioOutput::setVolume(0.5);
    }
    ~FullScreenVideoTest() override { ui::MediaCatalogue::shared().clear(); }

    void openPage(std::optional<AspectRatio> ratio = AspectRatio{16, 9}) {
        window->setRootViewController(page);
        settle();
        container = make<VideoTransitionViewContainer>(
            make<VideoView>(VideoConfiguration{.aspectRatio = ratio, .canPlayFullScreen = true}));
        container->setFrame(home);
        page->view().addSubview(container);
        // A plain pointer, which stays valid because container holds the view for the whole test.
        video = &container->view();
        video->set(film, "film");
        coordinator->registerVideo(container);
        coordinator->resumeAutoPlayVideo();
        ui::MainQueue::runFor(1);
    }
    void goFullScreen() {
        // Taps the video where it lies at this moment, so this also works after the container was
        // moved.
        tap(place().origin() + ui::Point(10, 10));
        ui::MainQueue::runFor(1);
    }
    // Null while no page is presented, so controlsAlpha() needs full screen.
    Ref<FullScreenVideoViewController> fullScreen() const {
        return ui::as<FullScreenVideoViewController>(page->presentedViewController());
    }
    ui::Rect place() const { return ui::convertRect(video->bounds(), video, nullptr); }
    bool isHeard() const { return !video->videoPlayerView().player().isMuted(); }
    double controlsAlpha() const { return fullScreen()->fullScreenVideoControls().alpha(); }

    const ui::Url film = *ui::Url::parse("https://example.com/film");
    const Ref<ui::ViewController> page = make<ui::ViewController>();
    const Ref<VideoPlaybackCoordinator> coordinator = make<VideoPlaybackCoordinator>(page);
    Ref<VideoTransitionViewContainer> container;
    VideoView* video = nullptr;
};

TEST_F(FullScreenVideoTest, VideoHasSoundInFullScreenAndReturnsToItsContainer) {
    const ui::Point middle(187.5, 333.5);
    struct Case {
        std::string name;
        std::function<void()> act;
        bool comesBack;
    };
    // A drag of 66.5 points down springs back, and one of 266.5 closes the page. The one that
    // turns round goes down to 600 but ends 26.5 points from its start: the end counts, not the
    // farthest point.
    const Case cases[] = {
        {"a short drag",
         [&] {
             drag(middle, {200, 400});
         },
         false},
        {"a drag that turns round",
         [&] {
             ui::Touch& touch = ui::Window::touchDown(middle);
             for (double y : {400, 600, 360}) ui::Window::touchMove(touch, {middle.x, y});
             ui::MainQueue::runFor(0.3);
             ui::Window::touchUp(touch, {middle.x, 360});
         },
         false},
        {"a long drag",
         [&] {
             drag(middle, {200, 600});
         },
         true},
        {"the button", [&] { tap(fullScreen()->exitFullScreenButton()); }, true},
        {"without animation", [&] { page->dismiss(false); }, true},
    };
    openPage();
    for (const Case& test : cases) {
        // A case that does not come back leaves the page open for the next case.
        if (!fullScreen()) goFullScreen();
        ASSERT_TRUE(fullScreen()) << test.name;
        // The height is 375 * 9 / 16 = 210.9375, and (667 - 210.9375) / 2 = 228.03125 centres the
        // video.
        EXPECT_EQ(place(), ui::Rect(0, 228.03125, 375, 210.9375)) << test.name;
        EXPECT_TRUE(isHeard()) << test.name;
        // A weak reference, so that the check below shows that the controller is destroyed and not
        // merely dismissed.
        Weak<FullScreenVideoViewController> shown = fullScreen();
        test.act();
        ui::MainQueue::runFor(1);
        EXPECT_EQ(shown.lock() == nullptr, test.comesBack) << test.name;
        EXPECT_EQ(isHeard(), !test.comesBack) << test.name;
        if (!test.comesBack) continue;
        EXPECT_EQ(video->superview(), container) << test.name;
        EXPECT_EQ(place(), home) << test.name;
        EXPECT_TRUE(video->isPlaying()) << test.name;
    }
}

TEST_F(FullScreenVideoTest, VideoReturnsToTheCurrentFrameOfItsContainer) {
    openPage();
    goFullScreen();
    window->setFrame({0, 0, 667, 375});
    ui::MainQueue::runFor(1);
    // At full width the video would be 667 * 9 / 16 = 375.19 points high, so the height of the
    // window limits it.
    EXPECT_EQ(place().height, 375);
    // Changed while the video is away, so it must return to this frame and not to the one it left.
    container->setFrame({50, 60, 320, 180});
    tap(fullScreen()->exitFullScreenButton());
    ui::MainQueue::runFor(1);
    EXPECT_EQ(place(), ui::Rect(50, 60, 320, 180));

    goFullScreen();
    // Now the video has no visible place to return to. It fades out instead, and is put back into
    // its container with its alpha restored.
    container->removeFromSuperview();
    tap(fullScreen()->exitFullScreenButton());
    ui::MainQueue::runFor(0.25);
    EXPECT_EQ(video->alpha(), 0);
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(fullScreen());
    EXPECT_EQ(video->superview(), container);
    EXPECT_EQ(video->alpha(), 1);
}

TEST_F(FullScreenVideoTest, VideoWithoutAspectRatioFillsThePage) {
    openPage(std::nullopt);
    goFullScreen();
    EXPECT_EQ(place(), window->bounds());
}

TEST_F(FullScreenVideoTest, ControlsHideAfterAWhile) {
    const ui::Point beside(187, 330);
    openPage();
    goFullScreen();
    EXPECT_EQ(controlsAlpha(), 1);
    EXPECT_TRUE(label(fullScreen()->view(), "01:00"));
    // The controls hide by themselves within 3 seconds, while a tap beside them shows or hides
    // them at once.
    ui::MainQueue::runFor(3);
    EXPECT_EQ(controlsAlpha(), 0);
    tap(beside);
    EXPECT_EQ(controlsAlpha(), 1);
    tap(beside);
    EXPECT_EQ(controlsAlpha(), 0);

    tap(beside);
    ui::MainQueue::runFor(2);
    const ui::Point playPause(45, 628);
    // A paused film keeps the controls visible, here for 10 seconds. Playing again starts their
    // time anew.
    tap(playPause);
    EXPECT_FALSE(video->isPlaying());
    ui::MainQueue::runFor(10);
    EXPECT_EQ(controlsAlpha(), 1);
    tap(playPause);
    EXPECT_TRUE(video->isPlaying());
    ui::MainQueue::runFor(3.1);
    EXPECT_EQ(controlsAlpha(), 0);

    // Differs from the 0.5 set by the fixture. The change shows the volume control alone, without
    // the other controls.
    ui::AudioOutput::setVolume(0.7);
    EXPECT_EQ(fullScreen()->volumeControl().alpha(), 1);
    EXPECT_EQ(controlsAlpha(), 0);
    ui::MainQueue::runFor(3.3);
    EXPECT_EQ(fullScreen()->volumeControl().alpha(), 0);
}

TEST_F(FullScreenVideoTest, VideoPausedByTheUserStaysPaused) {
    const ui::Point playPause(45, 628);
    auto minimizeAndRestore = [] {
        ui::Application::enterBackground();
        ui::Application::enterForeground();
        ui::MainQueue::runFor(1);
    };
    openPage();
    goFullScreen();
    // This tap needs visible controls, and just 1 second has run since the video was tapped.
    tap(playPause);
    minimizeAndRestore();
    EXPECT_FALSE(video->isPlaying());
    EXPECT_TRUE(video->videoPlayerView().player().picture().get()) << "the page is black";

    tap(playPause);
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(video->isPlaying());
    minimizeAndRestore();
    EXPECT_TRUE(video->isPlaying());

    tap(playPause);
    tap(fullScreen()->exitFullScreenButton());
    ui::MainQueue::runFor(1);
    // Neither this call nor the return to the foreground may restart a film that the user paused,
    // although auto play is still enabled. A tap on the video does.
    coordinator->updatePlayback();
    minimizeAndRestore();
    EXPECT_FALSE(video->isPlaying());
    EXPECT_TRUE(coordinator->isAutoPlayEnabled());
    tap(place().center());
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(video->isPlaying());
}

TEST_F(FullScreenVideoTest, EndOfTheVideoEndsFullScreen) {
    openPage();
    goFullScreen();
    // One second of the film remains, so the 3 seconds below cover its end and the way back to the
    // container.
    video->videoPlayerView().player().seek(59);
    ui::MainQueue::runFor(3);
    EXPECT_FALSE(fullScreen());
    EXPECT_EQ(place(), home);
}

}  // namespace
}  // namespace quellan
