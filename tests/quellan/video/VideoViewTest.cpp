/*
 * Drives a video view with taps in a window and checks what its delegate hears and whether it
 * plays and is muted. Each tap is followed by one second of the main queue, so playback and
 * animations move on before anything is compared. The listener only notes requests, so the tests
 * switch full screen themselves.
 */
#include "quellan/video/VideoView.h"

#include "platform/graphics/Canvas.h"
#include "platform/media/MediaCatalogue.h"
#include "platform/media/Player.h"
#include "platform/views/ImageView.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::MainQueue;

// Notes calls as words with a trailing space, so one string shows which came and in which order.
// The empty overrides leave no trace.
struct Listener : ui::Object, virtual VideoViewDelegate {
    void presentFullScreen(TransitionViewContainer<VideoView>&) override { calls += "full screen "; }
    void videoDidChangeState(VideoPlaybackState, VideoView&) override {}
    void playbackWillEnd(double, VideoView&) override {}
    void videoDidPlayToEnd(bool, VideoView&) override {}
    void userInitiatedPause(VideoView&) override { calls += "pause "; }
    void userInitiatedPlay(VideoView&) override { calls += "play "; }
    void videoWasReset(VideoView&) override { calls += "away "; }

    std::string calls;
};

struct VideoViewTest : ui::WindowTest {
    VideoViewTest() {
        for (const ui::Url& url : {clip, other}) {
            ui::MediaCatalogue::shared().set(url, {.duration = 60, .size = {16, 9}});
        }
        video->setDelegate(listener);
        video->set(clip, "clip");
        container->setFrame({20, 100, 320, 180});
        window->addSubview(container);
        settle();
    }
    ~VideoViewTest() override { ui::MediaCatalogue::shared().clear(); }

    // Adds the container's origin: middle, {160, 90}, is tapped at {180, 190} in the window.
    // Whoever moves the container must change the numbers here too.
    void tapAndWait(ui::Point inVideo) {
        tap({20 + inVideo.x, 100 + inVideo.y});
        MainQueue::runFor(1);
    }
    bool isMuted() const { return video->videoPlayerView().player().isMuted(); }

    static constexpr ui::Point middle{160, 90}, picture{60, 30}, pauseButton{25, 155}, audioButton{290, 155};

    const ui::Url clip = *ui::Url::parse("https://videos.example/clip"),
                  other = *ui::Url::parse("https://videos.example/other");
    const Ref<Listener> listener = make<Listener>();
    const Ref<VideoView> video = make<VideoView>(VideoConfiguration{
        .showAudioControl = true, .canPlayFullScreen = true, .allowsAutoPlay = false, .roundedCorners = true});
    // Is built from video, so it has to be declared after it.
    const Ref<TransitionViewContainer<VideoView>> container = make<TransitionViewContainer<VideoView>>(video);
};

TEST_F(VideoViewTest, TapsReachTheVisibleControls) {
    // Each step starts from the state the last one left. The middle is tapped twice in a row: the
    // first tap starts playback, the second finds no play button and asks for full screen.
    struct {
        const char* title;
        ui::Point place;
        std::string calls;
        bool isPlaying, isMuted;
    } steps[] = {
        {"no full screen before playback", picture, "", false, true},
        {"no sound button before playback", audioButton, "", false, true},
        {"play", middle, "play ", true, true},
        {"full screen instead of the play button", middle, "full screen ", true, true},
        {"sound", audioButton, "", true, false},
        {"no sound", audioButton, "", true, true},
        {"pause", pauseButton, "pause ", false, true},
        {"no pause button while paused", pauseButton, "", false, true},
    };
    for (const auto& step : steps) {
        SCOPED_TRACE(step.title);
        listener->calls.clear();
        tapAndWait(step.place);
        EXPECT_EQ(listener->calls, step.calls);
        EXPECT_EQ(video->isPlaying(), step.isPlaying);
        EXPECT_EQ(isMuted(), step.isMuted);
        EXPECT_EQ(video->previewFrameArtwork().alpha(), step.isPlaying ? 0 : 1);
    }
}

TEST_F(VideoViewTest, LatePreviewImageStaysHidden) {
    tapAndWait(middle);
    // Playback has already hidden the artwork. The late image must be stored without bringing the
    // artwork back.
    video->animateToImage(ui::render({16, 9}, 1, [](ui::Canvas&) {}));
    MainQueue::runFor(1);
    EXPECT_TRUE(video->image());
    EXPECT_EQ(video->previewFrameArtwork().alpha(), 0);
}

TEST_F(VideoViewTest, FullScreenHasSoundAndNoCorners) {
    // The order matters: the sound button works only during playback, which the first pass starts,
    // so only the second can begin by unmuting.
    for (bool wasMuted : {true, false}) {
        if (!wasMuted) tapAndWait(audioButton);
        // During playback a tap in the middle would ask for full screen instead of starting the
        // video.
        if (!video->isPlaying()) tapAndWait(middle);
        tapAndWait(picture);
        video->setFullScreen(true);
        EXPECT_FALSE(isMuted());
        EXPECT_EQ(video->corner().radius, 0);
        video->setFullScreen(false);
        EXPECT_EQ(isMuted(), wasMuted);
        EXPECT_EQ(video->corner().radius, 5);
    }
}

TEST_F(VideoViewTest, NextVideoIsMutedAgain) {
    tapAndWait(middle);
    tapAndWait(audioButton);
    video->prepareForReuse();
    video->set(other, "other");
    MainQueue::runFor(1);
    tapAndWait(middle);
    EXPECT_TRUE(video->isPlaying());
    EXPECT_TRUE(isMuted());
}

TEST_F(VideoViewTest, AssetsAreReleasedAtTheNextPause) {
    tapAndWait(middle);
    // Works once: playing goes on, the next pause drops the player item, and the request is then
    // used up.
    video->releaseAssetsOncePaused();
    MainQueue::runFor(1);
    EXPECT_TRUE(video->isPlaying());
    tapAndWait(pauseButton);
    EXPECT_FALSE(video->videoPlayerView().player().currentItem());

    tapAndWait(middle);  // loads the assets again; the next pause keeps them
    EXPECT_TRUE(video->isPlaying());
    tapAndWait(pauseButton);
    EXPECT_TRUE(video->videoPlayerView().player().currentItem());
}

// The video's cell may be reused for another video during full screen.
TEST_F(VideoViewTest, ReuseWaitsForTheEndOfFullScreen) {
    tapAndWait(middle);
    // The first pass swaps in another video during full screen, the second only empties the view.
    // Both requests wait: the id shown before, clip and then other, stays until full screen ends.
    for (bool isReplaced : {true, false}) {
        SCOPED_TRACE(isReplaced);
        Ref<ui::View> fullScreen = make<ui::View>(window->bounds());
        window->addSubview(fullScreen);
        std::string shown = video->playbackId();
        listener->calls.clear();
        video->setFullScreen(true);
        fullScreen->addSubview(video);
        video->prepareForReuse();
        if (isReplaced) video->set(other, "other");
        MainQueue::runFor(1);
        EXPECT_EQ(video->playbackId(), shown);
        EXPECT_EQ(listener->calls, "");

        video->setFullScreen(false);
        container->addSubview(video);
        // Nothing runs the queue after setFullScreen(false), so the postponed reuse has to be
        // complete by now.
        EXPECT_EQ(video->playbackId(), isReplaced ? "other" : VideoView::defaultPlaybackId);
        EXPECT_EQ(listener->calls, isReplaced ? "" : "away ");
        EXPECT_FALSE(video->isPlaying());
    }
}

}  // namespace
}  // namespace quellan
