/*
 * Checks the quick play tile through its table cell: the title and second line for a play state,
 * what is left after reuse, and how the parts fit. The fixture puts one cell into the window and
 * collects taps as words in a string. Tests change states through playStates of the base class and
 * read the result with shown(), which settles the window first.
 */
#include "kit/models/Podcast.h"
#include "quellan/podcast/PlaybackStatusView.h"
#include "quellan/podcast/QuickPlayModelView.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "tests/quellan/podcast/PodcastTest.h"

namespace quellan {
namespace {

struct QuickPlayTest : PodcastTest {
    QuickPlayTest() {
        cell->setFrame({{}, cell->size(375, *pageTraits())});
        window->addSubview(cell);
        // Compares addresses, so a sender other than the tile's own button leaves a "?" in the
        // string.
        cell->setContextActionTapHandler(
            [this](ui::Button& sender) { taps += &sender == &tile.contextActionButton() ? "more " : "? "; });
        cell->setPlaybackActionHandler([this] { taps += "play "; });
    }

    // The title and the line below it.
    std::string shown() const {
        settle();
        // "status" stands for the progress view and "-" for a visible subtitle without text. The
        // check below demands that exactly one of the two views is hidden.
        std::string line = tile.subtitleLabel().isHidden() ? "status" : tile.subtitleLabel().text().value_or("-");
        EXPECT_NE(tile.subtitleLabel().isHidden(), tile.progressView().isHidden());
        return *tile.titleLabel().text() + "|" + line;
    }

    const Ref<QuickPlayTableViewCell> cell = make<QuickPlayTableViewCell>();
    const QuickPlayView& tile = cell->embeddedView();
    std::string taps;
};

TEST_F(QuickPlayTest, TitleSaysWhatATapDoes) {
    using Style = QuickPlayView::SubtitleStyle;
    struct {
        EpisodePlayState state;
        std::string title;
        // Whether the progress view replaces the duration. This holds for a played episode too,
        // although its title is "Play" again.
        bool isBegun;
    } cases[] = {{{EpisodePlayState::Unplayed()}, "Play", false},
                 {{EpisodePlayState::InProgress{30, 120}}, "Continue Listening", true},
                 {{EpisodePlayState::Played()}, "Play", true},
                 {{EpisodePlayState::Current{30, 120, false}}, "Now Playing", true},
                 {{EpisodePlayState::Current{30, 120, true}}, "Continue Listening", true},
                 {{EpisodePlayState::Unknown()}, "Play", false}};
    auto episode = libraryEpisode("fog", "Fog");
    episode->duration = 120;
    for (const auto& [state, title, isBegun] : cases) {
        cell->apply(*episode, Style::playProgress, *pageTraits());
        // Set after apply(), so the tile has to follow a change of state. The second apply() below
        // finds the state already set.
        playStates->setState("fog", state);
        EXPECT_EQ(shown(), title + (isBegun ? "|status" : "|2 min"));
        cell->apply(*episode, Style::eppisodeTitle, *pageTraits());
        EXPECT_EQ(shown(), title + "|Fog");
        EXPECT_EQ(tile.playing(), title == "Now Playing");
        EXPECT_TRUE(tile.playButton().image()->isTemplate());  // drawn in the app's tint color
    }
}

TEST_F(QuickPlayTest, ReusedTileShowsNothingOfItsPreviousEpisode) {
    auto offer = make<EpisodeOffer>();
    offer->tolmId = TolmId(1);
    offer->duration = 600;
    cell->apply(*offer, *pageTraits());
    EXPECT_EQ(shown(), "Play|10 min");
    offer = make<EpisodeOffer>();
    offer->tolmId = TolmId(2);
    // Without a duration the line has no text; "10 min" must not stay from the first offer.
    offer->duration = 0;
    cell->apply(*offer, *pageTraits());
    EXPECT_EQ(shown(), "Play|-");
    // The tile shows offer 2 by now, so a new state of episode 1 must not reach it.
    playStates->setState(TolmId(1), {EpisodePlayState::Current{30, 600}});
    EXPECT_EQ(shown(), "Play|-");
}

TEST_F(QuickPlayTest, LinesAndButtonsFitIntoTheTile) {
    playStates->setState("fog", {EpisodePlayState::Played()});
    for (auto textSize : {ui::ContentSizeCategory::extraSmall, ui::ContentSizeCategory::extraExtraExtraLarge}) {
        ui::ContentSizePreference::shared().setCategory(textSize);
        cell->setFrame({{}, cell->size(375, *pageTraits())});
        cell->apply(*libraryEpisode("fog", "Fog"), QuickPlayView::SubtitleStyle::playProgress, *pageTraits());
        settle();
        // Compares the title's baseline, not its frame, which may lie up to 3 points below the top
        // of the progress view.
        EXPECT_LE(tile.titleLabel().frame().maxY() - tile.titleLabel().lastBaselineFromBottom(),
                  tile.progressView().frame().minY() + 3);
        EXPECT_LE(tile.progressView().frame().maxY(), tile.bounds().height + 2);
        EXPECT_LE(tile.titleLabel().frame().maxX(), tile.contextActionButton().frame().minX());
    }
    tap(tile.playButton());
    tap(tile.contextActionButton());
    EXPECT_EQ(taps, "play more ");
    cell->setContextActionTapHandler(nullptr);
    EXPECT_TRUE(tile.contextActionButton().isHidden());
}

}  // namespace
}  // namespace quellan
