/*
 * Plays episodes and stations in the running app and checks the player's queue, the states of
 * episodes, the lists and the pages around the player. Time passes through MainQueue::runFor(),
 * whose seconds are also seconds of playback, so positions can be calculated exactly. skip() is
 * relative to the current position. Several tests change the library while a station plays,
 * because the next episode has to be chosen from what the library holds at that moment.
 */
#include "tests/host/PodcastAppTest.h"

#include "host/screens/SampleScreen.h"
#include "kit/models/EpisodeList.h"
#include "kit/models/LibraryLockups.h"
#include "quellan/shell/FlowNavigationController.h"

namespace host {
namespace {

using namespace velmora;

TEST_F(PodcastAppTest, PlayingUpdatesTheStatesOfEpisodes) {
    start();
    const std::string station = SampleLibrary::uuid("station/washing-up");
    auto episodes = library().episodesOf(*library().heldStation(station));
    ASSERT_GT(episodes.size(), 1u);
    const Episode &first = *episodes[0], &second = *episodes[1];
    // Removes a played state, so that the state after ten seconds can be compared as a whole.
    library().markPlayed(first, false);

    app->episodes()->playStation(station, {});
    ui::MainQueue::runFor(10);
    EpisodePlayState::Current current{10, first.duration(), false};
    EXPECT_EQ(playState(first), EpisodePlayState{current});
    app->episodes()->playStation(station, {});  // pauses the station
    ui::MainQueue::runFor(100);
    current.isPaused = true;
    EXPECT_EQ(playState(first), EpisodePlayState{current});

    auto& player = *app->episodes()->player();
    player.resume();
    // From 10 seconds, this leads to 10 seconds before the end. The 15 seconds that follow pass
    // the end, and the second episode begins.
    player.skip(first.duration() - 20);
    ui::MainQueue::runFor(15);
    EXPECT_TRUE(std::holds_alternative<EpisodePlayState::Played>(playState(first).value));
    EXPECT_EQ(player.episode(), &second);
    // Replaces the queue with this episode alone, so nothing follows when it ends.
    player.play({&second});
    player.skip(second.duration());
    EXPECT_TRUE(std::holds_alternative<EpisodePlayState::Played>(playState(second).value));
    EXPECT_FALSE(player.episode());
}

TEST_F(PodcastAppTest, AStationContinuesAfterChangesOnOtherPages) {
    start();
    const std::string station = SampleLibrary::uuid("station/washing-up");
    auto episodes = library().episodesOf(*library().heldStation(station));
    // The test uses the episodes up to index 3.
    ASSERT_GT(episodes.size(), 3u);
    auto& player = *app->episodes()->player();
    // Marks an episode through its menu, as a user would. The pauses let the menu open before the
    // tap and close after it.
    auto markPlayed = [&](const Episode& episode) {
        app->episodes()->showActions(episode, app->tabs().view());
        ui::MainQueue::runFor(1);
        tap(*label(*window, "Mark as Played"));
        ui::MainQueue::runFor(1);
        EXPECT_TRUE(std::holds_alternative<EpisodePlayState::Played>(playState(episode).value));
    };
    app->episodes()->playStation(station, {});
    // A call shortly after the start would be taken for the second click of a double click and
    // would not pause.
    ui::MainQueue::runFor(1);
    // The first call pauses the episode, and the second one resumes it.
    for (bool isPlaying : {false, true}) {  // the button on the episode's page calls playEpisode()
        app->episodes()->playEpisode(SampleLibrary::uuid(episodes[0]->address()));
        EXPECT_EQ(player.isPlaying(), isPlaying);
    }
    // Deleted while it is next in the queue, so the player has to go from index 0 to index 2.
    library().deleteEpisode(SampleLibrary::uuid(episodes[1]->address()));
    markPlayed(*episodes[0]);
    EXPECT_EQ(player.episode(), episodes[2]);
    EXPECT_TRUE(player.isPlaying());
    player.pause();
    // Marking the current episode while it is paused empties the player instead of moving on to
    // the next one.
    markPlayed(*episodes[2]);
    EXPECT_FALSE(player.episode());

    // A station that starts with its last episode replaces the queue.
    const Episode& last = *episodes.back();
    // If playStation() merely resumed this queue, finish() would go on to episodes[3] and the
    // check below would fail.
    player.play({&last, episodes[3]});
    player.pause();
    app->episodes()->playStation(station, SampleLibrary::uuid(last.address()));
    player.finish();
    EXPECT_FALSE(player.episode());
}

TEST_F(PodcastAppTest, AStationSkipsEpisodesThatItNoLongerContains) {
    start();
    const std::string uuid = SampleLibrary::uuid("station/washing-up");
    const auto station = *library().heldStation(uuid);
    const auto episodes = library().episodesOf(station);
    auto& player = *app->episodes()->player();
    // Starts from the original station each time, so the calls do not add up, and an empty list
    // restores all podcasts.
    auto untick = [&](const std::vector<const Podcast*>& podcasts) {
        auto changed = station;
        for (const Podcast* podcast : podcasts) std::erase(changed.podcasts, podcast);
        library().changeStation(changed);
    };

    app->episodes()->playStation(uuid, {});
    // Marked after the station has started, so a queue fixed at the start would still play it.
    library().markPlayed(*episodes.at(1), true);
    player.finish();
    EXPECT_EQ(player.episode(), episodes.at(2));

    const Podcast* unticked = episodes.at(3)->podcast;
    // Finds the first episode from index 3 on that belongs to another podcast. If 3 and 4 are from
    // the removed podcast and 5 is not, the result is 5.
    auto left = std::find_if(episodes.begin() + 3, episodes.end(),
                             [&](const Episode* episode) { return episode->podcast != unticked; });
    // The iterator is dereferenced below, so the sample station must have such an episode.
    ASSERT_NE(left, episodes.end());
    untick({unticked});
    player.finish();
    EXPECT_EQ(player.episode(), *left);

    // Without any podcasts left, the current episode plays on, but nothing follows it.
    untick(station.podcasts);
    EXPECT_TRUE(player.isPlaying());
    player.finish();
    EXPECT_FALSE(player.episode());

    // The station has to get its podcasts back before it can play again.
    untick({});
    app->episodes()->playStation(uuid, {});
    library().deleteStation(uuid);
    settle();
    player.finish();
    EXPECT_FALSE(player.episode());
}

// The user replays the episode on its details page, which was opened from the station.
TEST_F(PodcastAppTest, AStationContinuesAfterAReplayedEpisode) {
    start();
    const std::string station = SampleLibrary::uuid("station/washing-up");
    const Episode& last = *library().episodesOf(*library().heldStation(station)).back();
    // Starts the station at its last episode, or switches between playing and paused if that
    // episode is already current.
    auto play = [&] {
        app->episodes()->playStation(station, SampleLibrary::uuid(last.address()));
        ui::MainQueue::runFor(1);
    };
    auto& player = *app->episodes()->player();
    play();
    player.finish();
    // Played for the first time, the last episode has no successor.
    EXPECT_FALSE(player.episode());

    const Episode* first = library().episodesOf(*library().heldStation(station)).front();
    // The three calls start the replay, pause it and resume it. Pausing must not lose the station
    // that the episode was started from.
    for (bool isPlaying : {true, false, true}) {
        play();
        EXPECT_EQ(player.isPlaying(), isPlaying);
    }
    // Unlike after the first time, the station now goes on with its first episode.
    player.finish();
    EXPECT_EQ(player.episode(), first);
}

TEST_F(PodcastAppTest, ADoubleClickStartsAnEpisodeAndUpdatesListsOnce) {
    start();
    const Episode& begun = episode("owl-hours/1");
    const std::string uuid = SampleLibrary::uuid(begun.address());
    auto& player = *app->episodes()->player();
    // Asks the library for its list of episodes in progress. settle() lets the answer arrive
    // before the result is read.
    auto isInProgress = [&] {
        bool isListed = false;
        library().episodes(EpisodeListType{EpisodeListType::Library::inProgress}).then([&](const auto& list) {
            for (const auto& lockup : list->sections[0].episodes) isListed |= lockup->episodeUuid == uuid;
        });
        settle();
        return isListed;
    };
    int changes = 0;
    // Registered after the start, so changes made while the app is starting are not counted.
    library().observeChanges(app, [&](LibraryChange) { ++changes; });
    EXPECT_FALSE(isInProgress());

    app->episodes()->playEpisode(uuid);
    EXPECT_EQ(changes, 1);
    EXPECT_TRUE(isInProgress());
    // The second call comes 0.4 seconds after the first and must neither pause the episode nor
    // notify the lists again.
    ui::MainQueue::runFor(0.4);
    app->episodes()->playEpisode(uuid);
    ui::MainQueue::runFor(5);
    EXPECT_TRUE(player.isPlaying());
    EXPECT_EQ(changes, 1);

    // A skip must not count as a new start: the call right after it is a single click and pauses.
    player.skip(30);
    app->episodes()->playEpisode(uuid);
    EXPECT_FALSE(player.isPlaying());
}

TEST_F(PodcastAppTest, ThePlayerBarReceivesTapsUntilItHasDisappeared) {
    start();
    auto& player = *app->episodes()->player();
    player.play({&episode("owl-hours/1")});
    ui::MainQueue::runFor(1);
    // A point 20 above the tab bar, which the player bar covers while an episode is loaded.
    ui::Point bar{180, app->tabs().tabBar().frame().y - 20};
    auto isPageTapped = [&] {
        return window->hitTest(bar)->isDescendantOf(app->tabs().selectedViewController()->view());
    };
    EXPECT_FALSE(isPageTapped());
    player.stop();
    // Half a second after stopping, the bar is still disappearing and keeps taps from the page.
    // After a full second the page receives them.
    ui::MainQueue::runFor(0.5);
    EXPECT_FALSE(isPageTapped());
    ui::MainQueue::runFor(0.5);
    EXPECT_TRUE(isPageTapped());
}

// The player's button covers an episode of the page below.
TEST_F(PodcastAppTest, ASecondTapOnTheClosingPlayerIsIgnored) {
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    startInLibrary();
    auto& player = *app->episodes()->player();
    const Episode& last = episode("owl-hours/1");
    player.play({&last});
    // Leaves 20 seconds, of which one passes while the player opens. The button's 30 seconds
    // therefore go past the end, which unloads the episode and closes the player.
    player.skip(last.duration() - 20);
    app->episodes()->presentNowPlaying();
    ui::MainQueue::runFor(1);
    // Looked up before the tap, because the button is about to disappear and the later checks need
    // the same place.
    ui::Point ahead = placeOf("Ahead 30 Seconds");
    tap(ahead);
    EXPECT_FALSE(player.episode());
    auto isPageTapped = [&] {
        ui::View* tapped = window->hitTest(ahead);
        return tapped && tapped->isDescendantOf(app->tabs().selectedViewController()->view());
    };
    // Checks the first 0.6 seconds in steps, since a second tap may come at any moment of the
    // animation.
    for (int i = 0; i < 6; ++i) {
        ui::MainQueue::runFor(0.1);
        EXPECT_FALSE(isPageTapped()) << i;
    }
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(isPageTapped());
}

TEST_F(PodcastAppTest, PagesOpenedFromThePlayerAppearBesideTheMenu) {
    // Set before the app starts, so that the menu and the pages have their columns from the
    // beginning.
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    auto& columns = startInLibrary();
    app->episodes()->player()->play({&episode("owl-hours/1")});
    auto row = make<ui::View>();  // removed while its menu is open
    auto openMenu = [&] {
        app->tabs().view().addSubview(row);
        app->episodes()->showAllActions(episode("owl-hours/1"), *row);
    };
    // Each entry names the button to tap and the function that presents the player or the menu
    // containing it.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"Owl Hours", [&] { app->episodes()->presentNowPlaying(); }}, {"Episode Details", openMenu}};
    size_t pages = columns.secondaryNavigationController().viewControllers().size();
    for (const auto& [button, open] : ways) {
        open();
        ui::MainQueue::runFor(1);
        row->removeFromSuperview();
        auto page = app->tabs().presentedViewController();
        tap(*label(page->view(), button));
        ui::MainQueue::runFor(2);
        // The count grows with each pass, as the pages from both ways stay on the stack. The
        // column with the menu must keep its single page.
        EXPECT_EQ(columns.secondaryNavigationController().viewControllers().size(), ++pages) << button;
        EXPECT_EQ(columns.primaryNavigationController().viewControllers().size(), 1u) << button;
    }
}

TEST_F(PodcastAppTest, ADeletedEpisodeIsNeitherUnplayedNorPlayedNext) {
    start();
    const std::string station = SampleLibrary::uuid("station/washing-up");
    auto episodes = library().episodesOf(*library().heldStation(station));
    // The episode that would otherwise come second in the station.
    const Episode& deleted = *episodes.at(1);
    const std::string uuid = SampleLibrary::uuid(deleted.address());
    library().deleteEpisode(uuid);
    library()
        .episodes(EpisodeListType{EpisodeListType::PodcastUnplayed{SampleLibrary::uuid(deleted.podcast->address())}})
        .then([&](const Ref<EpisodeList>& list) {
            // With an empty list the loop below would check nothing, and the test would pass
            // without a reason.
            EXPECT_FALSE(list->sections.front().episodes.empty());
            for (const auto& lockup : list->sections.front().episodes) EXPECT_NE(lockup->episodeUuid, uuid);
        });
    settle();

    app->episodes()->playStation(station, {});
    // Skipping the full length ends the first episode wherever it started.
    app->episodes()->player()->skip(episodes[0]->duration());
    EXPECT_EQ(app->episodes()->player()->episode(), episodes.at(2));
}

TEST_F(PodcastAppTest, ThePlayerNotifiesOncePerSecond) {
    start();
    auto& player = *app->episodes()->player();
    // Includes positions just beside rounding limits. 12.9999996, for instance, lies 0.4
    // microseconds before a full second, where a timer aimed at the next second could fire twice.
    for (double position : {0.0, 0.3, 0.3000004, 0.3000006, 12.9999996, 14.999}) {
        player.stop();
        player.play({&episode("owl-hours/1")});
        // play() may resume at an earlier position, so the distance is calculated from where the
        // player is now.
        player.skip(position - player.elapsed());
        int seconds = 0;
        // Observed after the skip, so that notifications from loading and skipping are not
        // counted.
        auto subscription = player.observe([&] { ++seconds; });
        ui::MainQueue::runFor(20);
        // Depending on the fraction, 20 seconds may touch one full second more or less.
        EXPECT_NEAR(seconds, 20, 1) << position;
        EXPECT_NEAR(player.elapsed(), position + 20, 0.001);
    }
}

// Applies to a new player, and to a player that has already played the episode.
TEST_F(PodcastAppTest, AnEpisodeAtItsEndStartsAgain) {
    // Looked up at each use, because start() replaces the app, and a stored reference would
    // outlive its player.
    auto player = [this]() -> Player& { return *app->episodes()->player(); };
    start();
    const Episode& left = episode("owl-hours/6");
    player().play({&left});
    // A paused player stays at the end of the episode. While playing, the same skip would finish
    // it and unload it.
    player().pause();
    player().skip(left.duration());
    EXPECT_EQ(player().elapsed(), left.duration());
    for (bool isNew : {true, false}) {
        // The first pass takes the position from the saved library, the second from the player
        // that already has the episode.
        if (isNew) start();
        player().play({&left});
        ui::MainQueue::runFor(5);
        EXPECT_TRUE(player().isPlaying());
        EXPECT_NEAR(player().elapsed(), 5, 0.001);
        player().pause();
        player().skip(left.duration());
    }

    start();
    Episode withoutLength = episode("owl-hours/5");
    // An episode without a length is over at once, so the next one in the queue has to become
    // current.
    withoutLength.minutes = 0;
    player().play({&withoutLength, &left});
    EXPECT_EQ(player().episode(), &left);
    app = nullptr;
    settle();  // the library must be saved before withoutLength is destroyed
}

TEST_F(PodcastAppTest, AVideoWithSoundPausesTheEpisode) {
    start();
    auto& player = *app->episodes()->player();
    player.play({&episode("owl-hours/1")});
    double start = player.elapsed();
    auto video = make<ui::Player>(Catalogue::shared()->clip("scenes/harbour"));
    // A muted video must leave the episode alone, however long it runs.
    video->setMuted(true);
    video->play();
    ui::MainQueue::runFor(100);  // the sound repeats several times
    EXPECT_TRUE(player.isPlaying());

    video->seek(0);
    video->play();
    // The sound is switched on while the video is already playing, so starting a video cannot be
    // the only moment at which the episode is paused.
    video->setMuted(false);
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(player.isPlaying());
    // Exactly the 100 muted seconds have counted; the last second, with sound, has not.
    EXPECT_NEAR(player.elapsed() - start, 100, 0.001);
    EXPECT_EQ(video->rate().get(), 1);
    // It works the other way round too: resuming the episode stops the video.
    player.resume();
    EXPECT_EQ(video->rate().get(), 0);
    EXPECT_TRUE(player.isPlaying());
}

}  // namespace
}  // namespace host
