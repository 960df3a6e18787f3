/*
 * Plays clips with chosen facts, such as a length, stalls or errors, in a VideoPlayerView and
 * checks what its delegate hears. The listener joins the calls into one text, so their order is
 * compared as well. The facts go into the shared media catalogue before the view gets the URL,
 * because it starts to load without waiting for play(). Playback moves on only while the main
 * queue runs, so the tests start the video and then let time pass.
 */
#include "quellan/video/VideoPlayerView.h"

#include "platform/media/MediaCatalogue.h"
#include "platform/media/Player.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::MainQueue;

// Records the delegate calls in one text.
struct Listener : ui::Object, virtual VideoPlayerViewDelegate {
    void videoDidChangeState(VideoPlaybackState state, VideoPlayerView&) override { record(name(state)); }
    // The seconds are cut and not rounded, so 0.9 seconds left would read as 0.
    void playbackWillEnd(double secondsLeft) override { record("ends in " + std::to_string(int(secondsLeft))); }
    void videoDidPlayToEnd(VideoPlayerView&) override { record("end"); }
    void videoDidFinishPreloading(VideoPlayerView&) override { record("loaded"); }
    void videoDidStall(double, VideoPlayerView&) override { record("stall"); }

    void record(const std::string& call) { calls += (calls.empty() ? "" : ", ") + call; }

    std::string calls;
};

struct VideoPlayerViewTest : ui::WindowTest {
    VideoPlayerViewTest() {
        video->setDelegate(listener);
        window->addSubview(video);
    }
    ~VideoPlayerViewTest() override { ui::MediaCatalogue::shared().clear(); }

    void set(ui::MediaFacts facts) {
        list(clip, std::move(facts));
        video->setVideoUrl(clip);
    }
    static void list(const ui::Url& url, ui::MediaFacts facts) {
        facts.size = {16, 9};
        ui::MediaCatalogue::shared().set(url, std::move(facts));
    }
    void play(double seconds) {
        video->play();
        MainQueue::runFor(seconds);
    }
    double time() const {
        auto item = video->player().currentItem();
        // -1 means that there is no item, so a check for a later time fails.
        return item ? item->currentTime() : -1;
    }

    const ui::Url clip = *ui::Url::parse("https://videos.example/clip");
    const Ref<Listener> listener = make<Listener>();
    const Ref<VideoPlayerView> video = make<VideoPlayerView>();
};

// The calls from a new URL up to running playback, if play() comes in the same turn as the URL.
// Cases that get this far append their own calls.
const std::string start = "preloading, loaded, playbackLikelyToKeepUpButNotPlaying, readyToPlay, playing";

TEST_F(VideoPlayerViewTest, NotifiesItsDelegate) {
    struct Case {
        const char* title;
        ui::MediaFacts facts;
        std::function<void()> steps;
        std::string calls;
        VideoPlaybackState state;
        bool isPlaying;
    };
    using State = VideoPlaybackState;
    auto idle = [](double seconds) { MainQueue::runFor(seconds); };
    const Case cases[] = {
        {"loads at once, but waits to be played",
         {.duration = 3},
         [&] { idle(1); },
         "preloading, loaded",
         State::preloading,
         false},
        {"plays, pauses and continues",
         {.duration = 9},
         [&] {
             play(1);
             video->pause();
             idle(1);
             play(1);
         },
         start + ", paused, playing",
         State::playing,
         true},
        {"a pause in the same turn wins",
         {.duration = 9},
         [&] {
             // Loading is done after this second. Then play() and pause() fall into one turn of
             // the queue, so neither playing nor paused is reported.
             idle(1);
             video->play();
             video->pause();
             idle(1);
         },
         "preloading, loaded, playbackLikelyToKeepUpButNotPlaying, readyToPlay",
         State::readyToPlay,
         false},
        {"stays at the end",
         {.duration = 2},
         [&] { play(9); },
         start + ", ends in 0, paused, ended, end",
         State::ended,
         false},
        {"announces the end five seconds before",
         {.duration = 7},
         [&] { play(5); },
         start + ", ends in 5",
         State::playing,
         true},
        {"plays again after the end",
         {.duration = 2},
         [&] {
             play(9);
             play(1);
         },
         start + ", ends in 0, paused, ended, end, playing",
         State::playing,
         true},
        {"repeats",
         {.duration = 2},
         [&] {
             // With looping the end is still reported, but the ended state is left out, and
             // playing comes before the end call.
             video->setShouldLoopPlayback(true);
             play(3);
         },
         start + ", ends in 0, paused, playing, end",
         State::playing,
         true},
        {"waits for data and continues",
         {.duration = 9, .stalls = {1}},
         [&] { play(3); },
         start + ", loading, stall, playbackLikelyToKeepUpButNotPlaying, playing",
         State::playing,
         true},
        {"reloads released assets if it was playing",
         {.duration = 9},
         [&] {
             play(2);
             // A release during playback makes the view load again by itself, so the whole start
             // is repeated without another play().
             video->releaseAssets();
             idle(2);
         },
         start + ", paused, unknown, " + start,
         State::playing,
         true},
        {"stops after a reset",
         {.duration = 9},
         [&] {
             play(2);
             // This request, made just before the reset, must not survive it and start the video
             // again.
             video->play();
             video->reset();
             idle(2);
         },
         start + ", paused, unknown",
         State::unknown,
         false},
        {"an unplayable video is tried three times",
         {.isPlayable = false},
         [&] { play(9); },
         "preloading, unknown, preloading, unknown, preloading, unknown",
         State::unknown,
         false},
        {"a video without a known duration plays",
         {.duration = 3, .failedKeys = {"duration"}},
         [&] { play(1); },
         start,
         State::playing,
         true},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.title);
        // Taking the URL away ends the clip of the case before. The calls this may cause are
        // cleared before the new clip is set.
        video->setVideoUrl({});
        video->setShouldLoopPlayback(false);
        listener->calls.clear();
        set(each.facts);
        each.steps();
        EXPECT_EQ(listener->calls, each.calls);
        EXPECT_EQ(video->state(), each.state);
        EXPECT_EQ(video->isPlaying(), each.isPlaying);
    }
}

TEST_F(VideoPlayerViewTest, ContinuesAtTheSameTimeAfterAnErrorOrARelease) {
    set({.duration = 60, .errors = {4}});
    // The error comes at 4 seconds and the recovery takes part of the 6, so the time ends up
    // between the two. A start from zero would give about 2.
    play(6);
    EXPECT_EQ(video->state(), VideoPlaybackState::playing);
    EXPECT_GT(time(), 4);
    EXPECT_LT(time(), 6);

    // Because of the pause the release does not lead to a new load by itself. The next play()
    // loads the clip and goes on near the old time.
    video->pause();
    video->releaseAssets();
    MainQueue::runFor(1);
    EXPECT_EQ(video->state(), VideoPlaybackState::unknown);
    play(1);
    EXPECT_GT(time(), 5);
}

TEST_F(VideoPlayerViewTest, NoAutomaticRetryAfterTheThirdFailure) {
    set({.isPlayable = false});
    play(5);
    EXPECT_EQ(video->failureReason(),
              VideoAssetManagerFailureReason{VideoAssetManagerFailureReason::AssetNotPlayable{}});
    // The clip is playable from here on, yet the three tries are used up, so nothing happens until
    // play() asks again.
    list(clip, {.duration = 9});
    MainQueue::runFor(5);
    EXPECT_EQ(video->state(), VideoPlaybackState::unknown);
    play(1);
    EXPECT_TRUE(video->isPlaying());
}

TEST_F(VideoPlayerViewTest, PlaysTheLatestVideoUrl) {
    set({.duration = 9, .loadTime = 0.2});
    video->play();
    const ui::Url other = *ui::Url::parse("https://videos.example/other");
    list(other, {.duration = 5, .loadTime = 0.1});
    // The new clip loads in 0.1 seconds and the old one in 0.2, so the old result would come last
    // and must not replace the new one. The play() for the old clip does not carry over either.
    video->setVideoUrl(other);
    MainQueue::runFor(1);
    EXPECT_FALSE(video->isPlaying());
    play(1);
    EXPECT_EQ(video->player().currentItem()->duration(), 5);
}

}  // namespace
}  // namespace quellan
