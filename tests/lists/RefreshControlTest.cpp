/*
 * Pulls a list down by touch and checks when its refresh control fires, how much room the list
 * keeps for it, and how that room goes away. The list rests at an offset of -10, its top inset,
 * and each install() gives it a new control that counts in the same `refreshes`.
 */
#include "platform/lists/RefreshControl.h"

#include "platform/lists/ScrollView.h"
#include "tests/support/WindowTest.h"

namespace ui {

namespace {

class RefreshControlTest : public WindowTest {
protected:
    RefreshControlTest() {
        window->addSubview(list);
        list->setContentSize({300, 3000});
        list->setContentInset({10, 0, 0, 0});
        install();
        settle();
    }

    void install() {
        control = make<RefreshControl>();
        control->addTarget(window, ControlEvent::valueChanged, [this](Control&) { ++refreshes; });
        list->setRefreshControl(control);
    }

    // Drags the list down beyond its top, where the content moves half as far as the finger.
    Touch& pull(double distance) {
        // The distance counts from the second position, 110, so pull(140) ends at 250 and moves
        // the content by 70. The wait lets the finger rest, so that lifting it is no flick. The
        // touch is still down on return, and the caller has to lift it.
        Touch& touch = Window::touchDown({150, 100});
        Window::touchMove(touch, {150, 110});
        Window::touchMove(touch, {150, 110 + distance});
        MainQueue::runFor(0.2);
        return touch;
    }

    const Ref<ScrollView> list = make<ScrollView>(Rect(0, 0, 300, 600));
    Ref<RefreshControl> control;
    int refreshes = 0;
};

TEST_F(RefreshControlTest, OnePullRefreshesOnce) {
    // The content moves by 63.5 points here, which is too little to refresh; the 70 points of the
    // next pull are enough.
    Window::touchUp(pull(127), {150, 237});
    EXPECT_FALSE(control->isRefreshing());
    MainQueue::runFor(2);
    EXPECT_EQ(list->contentOffset().y, -10);

    Touch& touch = pull(140);
    EXPECT_EQ(refreshes, 1);
    EXPECT_TRUE(control->isRefreshing());
    EXPECT_EQ(list->effectiveContentInset().top, 10) << "the room for the control is not part of the inset";
    control->endRefreshing();
    Window::touchMove(touch, {150, 300});
    EXPECT_EQ(refreshes, 1) << "still the same pull";
    Window::touchUp(touch, {150, 300});
    MainQueue::runFor(2);
    EXPECT_EQ(list->contentOffset().y, -10);
    EXPECT_EQ(control->alpha(), 0);
}

TEST_F(RefreshControlTest, TheListMakesRoomForTheControlUntilRefreshingEnds) {
    enum class End { ended, replaced, removed };
    // The removal comes last, because the other rounds leave a control in the list for the next
    // pull.
    for (End end : {End::ended, End::replaced, End::removed}) {
        Window::touchUp(pull(140), {150, 250});
        MainQueue::runFor(2);
        EXPECT_EQ(list->contentOffset().y, -10 - RefreshControl::pullDistance);
        EXPECT_EQ(convertRect(control->bounds(), control.get(), nullptr).y, 0) << "the control fills that room";

        if (end == End::ended) control->endRefreshing();
        if (end == End::replaced) install();
        if (end == End::removed) list->setRefreshControl({});
        MainQueue::runFor(1);
        EXPECT_EQ(list->contentOffset().y, -10);
    }

    install();
    Window::touchUp(pull(140), {150, 250});
    MainQueue::runFor(2);
    list->setContentOffset({0, 500});
    control->endRefreshing();
    // A second call must change nothing.
    control->endRefreshing();
    MainQueue::runFor(1);
    EXPECT_EQ(list->contentOffset().y, 500) << "the list stays where the user has scrolled";
}

}  // namespace

}  // namespace ui
