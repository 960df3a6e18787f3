/*
 * Drives a PlaybackStatusView in two ways and compares what stays visible with a short string such
 * as "25% 2 min left". Some states go straight in through update(); others are stored in
 * playStates under an episode's id and reach the row through apply(). The last test measures the
 * frames of the row's subviews instead. Within a test the same row is reused, so an expectation
 * also depends on the steps before it.
 */
#include "quellan/podcast/PlaybackProgressView.h"
#include "quellan/podcast/PlaybackStatusView.h"
#include "tests/quellan/podcast/PodcastTest.h"

namespace quellan {
namespace {

struct PlaybackStatusTest : PodcastTest {
    // The visible content: the bar's percentage and the texts.
    static std::string shown(const ui::View& view) {
        std::string text;
        for (const auto& part : view.subviews()) {
            // Hidden parts must be skipped, because the row keeps its subviews and hides the ones
            // a state doesn't use.
            if (part->isHidden()) continue;
            if (auto bar = ui::as<PlaybackProgressView>(part))
                text += std::to_string(int(100 * bar->playbackProgress())) + "% ";
            if (auto label = ui::as<ui::Label>(part)) text += label->text().value_or("-");
        }
        return text;
    }

    const Ref<PlaybackStatusView> row = make<PlaybackStatusView>();
};

TEST_F(PlaybackStatusTest, ShowsHowFarTheUserHasListened) {
    constexpr double day = 86400;
    const double now = ui::Date::now().secondsSince1970;
    int changes = 0;
    row->setPlayStateChangeHanlder([&] { ++changes; });
    const double noNumber = std::nan("");
    struct {
        EpisodePlayState state;
        std::string text;
        int changes;
    } cases[] = {
        {{EpisodePlayState::InProgress{30, 120}}, "25% 2 min left", 1},
        {{EpisodePlayState::Current{60, 120}}, "50% 1 min left", 1},
        {{EpisodePlayState::Played{}}, "Played", 2},
        {{EpisodePlayState::Played{ui::Date{now - 10}}}, "Played today", 2},
        {{EpisodePlayState::Played{ui::Date{now - 20 * day}}}, "Played on Dec 12, 2019", 2},
        {{EpisodePlayState::InProgress{130, 120}}, "100% -", 3},  // the episode is longer than its stated duration
        {{EpisodePlayState::Unknown{}}, "", 4},
        {{EpisodePlayState::InProgress{noNumber, 120}}, "0% -", 5},
        {{EpisodePlayState::InProgress{0, 0}}, "0% 0 sec left", 5},
        {{EpisodePlayState::Unplayed{}}, "", 6},
    };
    // The cases run in order and the third column is a running total. Going from 25% to 50% leaves
    // it at 1, while replacing the bar with "Played" raises it to 2. For InProgress{30, 120}, 30 /
    // 120 gives 25%, and the remaining 90 seconds read as 2 min. A dash stands for a visible label
    // without text.
    for (const auto& [state, text, changesSoFar] : cases) {
        row->update(state);
        EXPECT_EQ(shown(*row), text);
        EXPECT_EQ(changes, changesSoFar);
        EXPECT_EQ(row->sizeThatFits({300, 0}).height, PlaybackStatusView::height(*pageTraits(), state));
    }
}

TEST_F(PlaybackStatusTest, FollowsOneEpisodeAtATime) {
    playStates->setState(TolmId(1), {EpisodePlayState::InProgress{30, 120}});
    playStates->setState("fog", {EpisodePlayState::Played{}});
    auto episode = make<EpisodeLockup>();
    episode->tolmId = TolmId(1);
    row->apply(*episode);
    EXPECT_EQ(shown(*row), "25% 2 min left");
    row->apply(*libraryEpisode("fog", {}));
    EXPECT_EQ(shown(*row), "Played");
    // The row has moved on to "fog", so a change to the first episode must no longer reach it.
    playStates->setState(TolmId(1), {EpisodePlayState::InProgress{60, 120}});
    EXPECT_EQ(shown(*row), "Played");
    // A lockup without an id empties the row and must also end the subscription to "fog", which
    // the next state change checks.
    row->apply(EpisodeLockup());
    EXPECT_EQ(shown(*row), "");
    playStates->setState("fog", {EpisodePlayState::InProgress{60, 120}});
    EXPECT_EQ(shown(*row), "");

    setRootFlowController(nullptr);
    row->apply(*episode);
    EXPECT_EQ(shown(*row), "");
}

TEST_F(PlaybackStatusTest, BarAndMarkAreCentered) {
    row->setFrame({0, 0, 300, 20});
    window->addSubview(row);
    for (const auto& state :
         {EpisodePlayState{EpisodePlayState::InProgress{30, 120}}, EpisodePlayState{EpisodePlayState::Played{}}}) {
        row->update(state);
        settle();
        const auto& parts = row->subviews();
        const ui::Rect bar = parts[0]->frame(), day = parts[1]->frame(), mark = parts[2]->frame(),
                       time = parts[3]->frame();
        // In a row 20 high the centre is at 10. The mark is 16 high and starts at 2, so 2 + 8
        // gives 10 as well.
        EXPECT_EQ(bar.center().y, 10);
        EXPECT_EQ(mark, ui::Rect(0, 2, 16, 16));
        EXPECT_EQ(day, ui::Rect(18, 0, 282, 20));
        EXPECT_EQ(bar.maxX() + 12, time.minX());
        EXPECT_EQ(time.maxX(), 300);
    }
}

}  // namespace
}  // namespace quellan
