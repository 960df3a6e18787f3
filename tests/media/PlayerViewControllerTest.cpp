/*
 * Plays videos in a presented page and checks its controls by tapping and dragging on the screen.
 * present() registers the facts about a video in the shared catalogue, creates a player for the
 * same address and shows the page, so a test begins with the page on screen and playback stopped.
 * The bar() functions then find the controls in the view tree, and shownAlpha() tells how visible
 * they are. Time passes only through MainQueue::runFor(), so the waits in the tests decide what
 * the controls and the player have done.
 */
#include "platform/media/MediaCatalogue.h"
#include "platform/media/PlayerViewController.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

class PlayerViewControllerTest : public WindowTest {
protected:
    // The catalogue is shared by the whole process, so facts left in it would reach later tests.
    ~PlayerViewControllerTest() override { MediaCatalogue::shared().clear(); }

    Ref<PlayerViewController> present(const MediaFacts& facts) {
        Url url = *Url::parse("https://example.com/film");
        MediaCatalogue::shared().set(url, facts);
        auto page = make<PlayerViewController>();
        page->setPlayer(make<Player>(url));
        window->setRootViewController(make<ViewController>());
        settle();
        window->rootViewController()->present(page, false);
        MainQueue::runFor(1);
        return page;
    }

    // Requires a bar in the page, as the result of the search is used unchecked.
    static const PlayerBar& bar(const PlayerViewController& page) { return *bar(page.view()); }
    // Searches depth first and returns the first bar, or null if the tree has none.
    static Ref<PlayerBar> bar(const View& view) {
        for (const auto& subview : view.subviews()) {
            auto found = as<PlayerBar>(subview);
            if (!found) found = bar(*subview);
            if (found) return found;
        }
        return {};
    }
    // Multiplies the alpha values up to the topmost view, so a bar with alpha 1 in a container
    // with alpha 0 counts as invisible. It does not look at isHidden().
    static double shownAlpha(const View& view) {
        return view.alpha() * (view.superview() ? shownAlpha(*view.superview()) : 1);
    }
};

TEST_F(PlayerViewControllerTest, ControlsHideDuringPlaybackAndAppearAfterATap) {
    auto page = present({.duration = 60, .size = {1600, 900}});
    // The local name hides the function already in its own initializer, so this-> is needed.
    const PlayerBar& bar = this->bar(*page);
    EXPECT_TRUE(label(bar, "01:00"));
    MainQueue::runFor(5);
    EXPECT_EQ(shownAlpha(bar), 1);  // visible until playback starts

    tap(bar.playButton());
    EXPECT_EQ(page->player()->rate().get(), 1);
    MainQueue::runFor(4);
    EXPECT_EQ(shownAlpha(bar), 0);
    Point middle = this->middle(page->view());
    tap(middle);
    EXPECT_EQ(shownAlpha(bar), 1);
    tap(middle);
    EXPECT_EQ(shownAlpha(bar), 0);
    // Brings the controls back so that the button can be tapped. Once paused, they stay visible
    // for longer than the 4 seconds that hid them before.
    tap(middle);
    MainQueue::runFor(0.5);
    tap(bar.playButton());
    EXPECT_EQ(page->player()->rate().get(), 0);
    MainQueue::runFor(5);
    EXPECT_EQ(shownAlpha(bar), 1);
}

TEST_F(PlayerViewControllerTest, ADragOnTheBarSeeksAndAnEndedVideoRestarts) {
    auto page = present({.duration = 10, .size = {1600, 900}});
    const SeekBar& seekBar = bar(*page).seekBar();
    Rect track = convertRect(seekBar.bounds(), &seekBar, nullptr);
    // Half of the track stands for 5 of the 10 seconds.
    drag({track.x, track.midY()}, {track.midX() + 1, track.midY()});
    MainQueue::runFor(1);
    EXPECT_NEAR(page->player()->currentItem()->currentTime(), 5, 0.1);
    EXPECT_TRUE(label(bar(*page), "00:05"));

    tap(bar(*page).playButton());
    MainQueue::runFor(1);
    drag({track.midX() + 30, track.midY()}, {track.midX() + 1, track.midY()});  // works during playback, too
    MainQueue::runFor(1);
    // The drag went back to second 5, and one second of playback followed. Five more seconds then
    // pass the end at 10, where the player stops by itself.
    EXPECT_NEAR(page->player()->currentItem()->currentTime(), 6, 0.2);
    MainQueue::runFor(5);
    EXPECT_TRUE(label(bar(*page), "00:10"));
    EXPECT_EQ(page->player()->rate().get(), 0);
    tap(bar(*page).playButton());
    MainQueue::runFor(2);
    EXPECT_NEAR(page->player()->currentItem()->currentTime(), 2, 0.5);
}

TEST_F(PlayerViewControllerTest, AnUnplayableVideoShowsAMessageAndCanBeClosed) {
    auto page = present({.isPlayable = false});
    page->player()->play();
    // This wait is as long as the one that hides the controls during playback. The message and the
    // "Done" button have to outlast it.
    MainQueue::runFor(4);
    EXPECT_FALSE(label(page->view(), "This video cannot be played.")->isHidden());
    EXPECT_TRUE(bar(*page).isHidden());
    tap(*label(page->view(), "Done"));
    MainQueue::runFor(1);
    EXPECT_FALSE(window->rootViewController()->presentedViewController());
}

}  // namespace
}  // namespace ui
