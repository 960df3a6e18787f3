/*
 * Posts debug cards through the shared centre and checks how they appear, replace each other,
 * expire and react to taps. The texts and labels of the cards are read through DebugCards, while
 * the app's own window stays the key window below them. Time passes only as the main queue is run,
 * so the checks can fall just before and after a card goes.
 */
#include "quellan/debug/DebugNotificationCenter.h"

#include "platform/controls/Button.h"
#include "tests/support/DebugCards.h"

namespace quellan {
namespace {

using Texts = std::vector<std::string>;
using Style = DebugNotificationCenter::Style;

// The time a card takes to appear or disappear, and a negative popAfter, with which it stays until
// something removes it.
constexpr double fading = 0.3, sticky = -1;

class DebugNotificationCenterTest : public ui::WindowTest {
protected:
    DebugNotificationCenterTest() { DebugSettings().setDebugNotificationsEnabled(true); }

    void post(std::string text, double popAfter, std::function<void()> action = {}) {
        DebugNotificationCenter::shared().post(std::move(text), Style::warning, popAfter, std::move(action));
    }

    const DebugCards cards;
};

TEST_F(DebugNotificationCenterTest, CardsAreShownOnlyWhileEnabled) {
    DebugSettings().setDebugNotificationsEnabled(false);
    post("too early", 3);
    DebugSettings().setDebugNotificationsEnabled(true);
    EXPECT_FALSE(cards.window());

    post("in time", 3);
    // The three seconds count from the end of the fading in: the card is still there at 3.2 and
    // has left the texts at 3.4. The window follows when the card has faded out.
    ui::MainQueue::runFor(fading + 2.9);
    EXPECT_EQ(cards.texts(), Texts{"in time"});
    EXPECT_EQ(ui::Window::key(), window);
    ui::MainQueue::runFor(0.2);
    EXPECT_EQ(cards.texts(), Texts());
    EXPECT_TRUE(cards.window());  // the card is fading out
    ui::MainQueue::runFor(fading);
    EXPECT_FALSE(cards.window());
}

TEST_F(DebugNotificationCenterTest, TheOldestCardsAreReplaced) {
    for (const char* text : {"1", "2", "3"}) post(text, sticky);
    ui::MainQueue::runFor(60);
    EXPECT_EQ(cards.texts(), (Texts{"1", "2", "3"}));
    auto second = cards.labels()[1], third = cards.labels()[2];
    EXPECT_GT(middle(*third).y, middle(*second).y);
    double place = middle(*second).y;

    // Three cards are the limit, so the oldest makes room. With a popAfter of 0, "4" goes as soon
    // as it has appeared, which is why it is absent one fading later.
    post("4", 0);
    EXPECT_EQ(cards.texts(), (Texts{"2", "3", "4"}));
    post("5", sticky);  // removes the next card, although the oldest is still fading out
    EXPECT_EQ(cards.texts(), (Texts{"3", "4", "5"}));
    ui::MainQueue::runFor(fading);
    EXPECT_EQ(cards.texts(), (Texts{"3", "5"}));
    // The remaining cards move up: the third now lies above the former place of the second.
    EXPECT_LT(middle(*third).y, place);
    DebugNotificationCenter::shared().popAllCards();
    ui::MainQueue::runFor(fading);
    EXPECT_FALSE(cards.window());
}

TEST_F(DebugNotificationCenterTest, ATapOnACardRemovesItAndActsOnce) {
    auto button = make<ui::Button>();
    int tapsOnApp = 0, tapsOnCard = 0;
    button->setFrame(window->bounds());
    button->addTarget(window, ui::ControlEvent::touchUpInside, [&](ui::Control&) { ++tapsOnApp; });
    window->addSubview(button);
    post("tap me", 3, [&] {
        // The action runs after the card has been taken out, so it may look at the cards or post
        // new ones.
        EXPECT_EQ(cards.texts(), Texts());
        ++tapsOnCard;
    });
    settle();
    ui::Point card = middle(*cards.labels()[0]);
    // The cards' window must let touches beside a card through to the app.
    tap({card.x, 500});
    EXPECT_EQ(tapsOnApp, 1);
    tap(card);  // while the card is still appearing
    settle();
    EXPECT_EQ(tapsOnApp, 1);
    // Neither another tap at this place nor the ten seconds, which exceed the card's three, may
    // run the action again.
    tap(card);
    ui::MainQueue::runFor(10);
    EXPECT_EQ(tapsOnCard, 1);
    EXPECT_FALSE(cards.window());
}

TEST_F(DebugNotificationCenterTest, ALongTextTakesFiveLines) {
    std::string text;
    // 1800 characters need far more than five lines, so the label's height shows the limit. The
    // next card must start below this taller one.
    for (int word = 0; word < 200; ++word) text += "incident ";
    post(text, sticky);
    post("short", sticky);
    settle();
    auto labels = cards.labels();
    EXPECT_EQ(labels[0]->frame().height, 5 * labels[0]->font().lineHeight());
    EXPECT_EQ(labels[1]->frame().height, labels[1]->font().lineHeight());
    EXPECT_GT(middle(*labels[1]).y, middle(*labels[0]).y + labels[0]->frame().height / 2);
}

}  // namespace
}  // namespace quellan
