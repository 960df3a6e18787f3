/*
 * Shows a page with a five second film in a test window and checks when it plays and when it
 * closes by itself. The fixture puts the film into the shared media catalogue before a player asks
 * for it and empties the catalogue at the end. Playback moves on as the tests run the main queue;
 * the results are read from the player's rate and from the page below, on which the film's page is
 * presented.
 */
#include "platform/media/MediaCatalogue.h"
#include "quellan/video/PlayerViewController.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

class PlayerViewControllerTest : public ui::WindowTest {
protected:
    PlayerViewControllerTest() {
        ui::MediaCatalogue::shared().set(film, {.duration = 5, .size = {1600, 900}});
        window->setRootViewController(below);
        settle();
    }
    ~PlayerViewControllerTest() override { ui::MediaCatalogue::shared().clear(); }

    bool isPresented() const { return below->presentedViewController(); }

    const ui::Url film = *ui::Url::parse("https://example.com/film");
    const Ref<ui::ViewController> below = make<ui::ViewController>();
};

TEST_F(PlayerViewControllerTest, PlaysWhileVisibleAndClosesAtTheEnd) {
    auto page = make<PlayerViewController>(film);
    auto isPlaying = [&] { return page->player()->rate().get() > 0; };
    below->present(page, true);
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(isPlaying());

    auto over = make<ui::ViewController>();
    page->present(over, false);
    EXPECT_FALSE(isPlaying());
    over->dismiss(false);
    EXPECT_TRUE(isPlaying());

    // A second player of the same film runs from 4.5 to its end within this step. The page has to
    // stay open, because that end is not its own.
    auto other = make<ui::Player>(film);
    other->setMuted(true);
    other->seek(4.5);
    other->play();
    ui::MainQueue::runFor(1.5);
    EXPECT_EQ(other->rate().get(), 0);
    EXPECT_TRUE(isPresented());
    // With the 1 and 1.5 seconds before, this makes 6.5, which is past the five seconds of the
    // page's own film.
    ui::MainQueue::runFor(4);
    EXPECT_FALSE(isPresented());
}

TEST_F(PlayerViewControllerTest, SeekingToTheEndClosesThePageOnRelease) {
    auto page = make<PlayerViewController>(film);
    below->present(page, false);
    ui::MainQueue::runFor(1);
    auto total = label(page->view(), "00:05");
    ui::Point end = ui::convertPoint({-12, total->bounds().midY()}, total.get(), nullptr), middle{180, end.y};
    // The round that brings the finger back comes first, because the other one closes the page.
    for (bool isBroughtBack : {true, false}) {
        ui::Touch& finger = ui::Window::touchDown(middle);
        ui::Window::touchMove(finger, end);
        // This is longer than the film lasts, and still the page must not close while the finger
        // is down.
        ui::MainQueue::runFor(6);
        EXPECT_TRUE(isPresented());
        auto item = page->player()->currentItem();
        EXPECT_LT(item->currentTime(), item->duration());  // seeking to the very end would show no new frame
        ui::Window::touchUp(finger, isBroughtBack ? middle : end);
        ui::MainQueue::runFor(1);
        EXPECT_EQ(isPresented(), isBroughtBack);
        EXPECT_EQ(page->player()->rate().get() > 0, isBroughtBack);
    }
}

TEST_F(PlayerViewControllerTest, AutoplayAndClosingAtTheEndAreOptional) {
    auto page = make<PlayerViewController>();
    // A player handed over from outside does not start by itself, unlike the one made from a URL.
    page->setPlayer(make<ui::Player>(film));
    page->setShouldDismissWhenPlaysToEnd(false);
    below->present(page, false);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(page->player()->rate().get(), 0);
    page->player()->play();
    ui::MainQueue::runFor(7);
    EXPECT_TRUE(isPresented());
}

TEST_F(PlayerViewControllerTest, ChildPageHasADoneButtonOnRequest) {
    for (bool always : {false, true}) {
        auto page = make<PlayerViewController>(film);
        page->setAlwaysShowDoneButton(always);
        below->addChild(page);
        below->view().addSubview(page->view());
        settle();
        auto done = label(page->view(), "Done");
        // The label is found in both rounds, so it is the hit test that tells whether a touch
        // reaches the button.
        EXPECT_EQ(window->hitTest(middle(*done))->isDescendantOf(*done->superview()), always);
        page->view().removeFromSuperview();
        page->removeFromParent();
    }
}

}  // namespace
}  // namespace quellan
