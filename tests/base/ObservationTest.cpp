/*
 * Checks how observable values and notification centers call their observers. An observation lasts
 * as long as its Subscription, so the tests keep, move or clear these to control who is called.
 * Handlers run within set(), while notifications from a worker reach the main thread through its
 * queue.
 */
#include "platform/base/Application.h"
#include "platform/base/NotificationCenter.h"
#include "platform/base/Observable.h"
#include "tests/support/ClockedTest.h"

namespace ui {
namespace {

TEST(ObservableTest, NotifiesOfEverySet) {
    Observable<int> rate(1);
    std::vector<int> seen;
    // Also calls the handler at once with the current value, which gives the first 1. Setting an
    // equal value notifies again, hence the second.
    auto subscription = std::as_const(rate).observeNow([&](int value) { seen.push_back(value); });
    rate.set(1);
    rate.set(2);
    Subscription moved = std::move(subscription);
    rate.set(3);
    moved = {};
    rate.set(4);
    EXPECT_EQ(seen, std::vector({1, 1, 2, 3}));
}

TEST(ObservableTest, HandlersMayChangeOrDestroyIt) {
    auto title = std::make_unique<Observable<std::string>>();
    std::string seen;
    Subscription first, second, third, added;
    // Ends its own subscription while running, yet goes on using its captures and its text, which
    // must still be "a" after the nested set(). That call reaches the second and the new fourth
    // observer with "b". The outer call then continues with the second one, passing "b" again, and
    // skips the fourth, which was added meanwhile.
    first = title->observe([&](const std::string& text) {
        seen += "1" + text + " ";
        first.reset();
        third.reset();
        added = title->observe([&](const std::string& text) { seen += "4" + text + " "; });
        title->set("b");
        seen += "1" + text + " ";
    });
    second = title->observe([&](const std::string& text) { seen += "2" + text + " "; });
    third = title->observe([&](const std::string&) { seen += "never "; });
    title->set("a");
    EXPECT_EQ(seen, "1a 2b 4b 1a 2b ") << "no observer keeps the older value";

    seen.clear();
    second = title->observe([&](const std::string& text) {
        // Destroys the observable in the middle of its notification. The text must stay valid
        // until the handler returns, and the third observer is no longer called.
        title.reset();
        seen += "5" + text + " ";
    });
    third = title->observe([&](const std::string&) { seen += "never "; });
    title->set("c");
    EXPECT_EQ(seen, "4c 5c ");
}

class NotificationCenterTest : public ClockedTest {
protected:
    NotificationCenter& center = NotificationCenter::main();
};

TEST_F(NotificationCenterTest, NotifiesObserversOfTheNameAndSender) {
    struct Sender : Object {};
    auto player = make<Sender>(), other = make<Sender>();
    std::string seen;
    auto all = center.observe("end", [&](const Notification& end) {
        seen += "all " + std::to_string(end.value<int>("count").value_or(-1)) + " ";
        // The count is an int, and reading it as a double gives nothing instead of converting it.
        EXPECT_FALSE(end.value<double>("count"));
    });
    auto own = center.observeFrom(player, "end", [&](const Notification& end) {
        EXPECT_EQ(end.sender, player);
        seen += "own ";
    });
    center.post("end", player, {{"count", 3}});
    center.post("end", other);
    center.post("end");
    center.post("start", player);
    // Each center has its own observers, so this reaches none of those above.
    NotificationCenter::system().post("end", player);
    EXPECT_EQ(seen, "all 3 own all -1 all -1 ");

    Weak<Sender> watcher = player;
    // Observing a sender must not keep it alive, although the subscription still exists.
    player = nullptr;
    EXPECT_FALSE(watcher.lock());
}

TEST_F(NotificationCenterTest, DeliversNotificationsOfWorkersOnTheMainThread) {
    int calls = 0;
    auto subscription = center.observe(Application::lowMemory, [&](const Notification&) {
        EXPECT_TRUE(MainQueue::isCurrent());
        ++calls;
    });
    WorkerQueue::global()->async(Application::reportLowMemory);
    // Waits for the worker and then delivers, so the counter is touched on the main thread alone.
    MainQueue::runFor(0);
    EXPECT_EQ(calls, 1);
}

}  // namespace
}  // namespace ui
