/*
 * Checks that one scroll view delegate passes its calls on to a changing list of followers. A
 * follower may change the list from within a call: the call under way still goes by the old list,
 * and the next one by the new list.
 */
#include "quellan/video/ScrollViewDelegateCoordinator.h"

#include <gtest/gtest.h>

#include <utility>

namespace quellan {
namespace {

using ui::Point;

struct Follower : ui::Object, virtual ScrollCoordinatorProtocol {
    void didScroll(ui::ScrollView&) override {
        ++steps;
        // The callback is copied because it may drop the last reference to this follower, and the
        // stored function with it, while it runs.
        if (auto act = onScroll) act();
    }
    void willEndDragging(ui::ScrollView&, Point, Point& target) override { target.x += shift; }

    std::function<void()> onScroll;
    int steps = 0;
    double shift = 0;
};

TEST(ScrollViewDelegateCoordinatorTest, ChangesDuringACallTakeEffectWithTheNextOne) {
    auto first = make<Follower>(), second = make<Follower>(), third = make<Follower>();
    auto all = make<ScrollViewDelegateCoordinator>();
    // A follower added twice, a null one and the removal of one that was not added all have to be
    // accepted.
    for (const auto& each : {first, second, first}) all->addScrollCoordinator(each);
    all->addScrollCoordinator(nullptr);
    all->removeScrollCoordinator(third);
    auto list = make<ui::ScrollView>(ui::Rect(0, 0, 300, 300));
    list->setDelegate(all);

    first->onScroll = [&] {
        all->removeScrollCoordinator(std::exchange(first, nullptr));
        all->removeScrollCoordinator(second);
        all->addScrollCoordinator(third);
    };
    list->setContentOffset({0, 10});
    EXPECT_EQ(std::pair(second->steps, third->steps), std::pair(1, 0));
    list->setContentOffset({0, 20});
    EXPECT_EQ(std::pair(second->steps, third->steps), std::pair(1, 1));

    all->addScrollCoordinator(second);
    third->shift = 5, second->shift = 7;
    Point target;
    // Each follower gets the target as the one before it left it, so 5 + 7 = 12.
    all->willEndDragging(*list, {}, target);
    EXPECT_EQ(target.x, 12);
}

}  // namespace
}  // namespace quellan
