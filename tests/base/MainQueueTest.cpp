/*
 * Checks the order in which the main queue runs tasks, display links and the steps of a turn, and
 * how it deals with time, worker threads and failures. Most tests use the manual clock of the
 * fixture, so time advances only through runFor() or skip(). Handlers append words to a shared
 * string, which the tests then compare with the expected order.
 */
#include "platform/base/MainQueue.h"

#include <cmath>
#include <thread>

#include "platform/base/DisplayLink.h"
#include "tests/support/ClockedTest.h"

namespace ui {
namespace {

class MainQueueTest : public ClockedTest {
protected:
    using Step = MainQueue::Step;

    // The returned function refers to the fixture, so it must not run after the test has ended.
    std::function<void()> note(const std::string& word) {
        return [this, word] { notes += word + " "; };
    }
    // Empties the notes too, so that each check sees only what was added since the last one.
    std::string taken() { return std::exchange(notes, ""); }

    std::string notes;
};

TEST_F(MainQueueTest, RunsTheStepsOfATurnInOrder) {
    // The steps are added out of order to show that their kind decides when they run, not the
    // order of adding.
    Subscription steps[] = {
        MainQueue::addStep(Step::drawing, note("drawing")),
        MainQueue::addStep(Step::transaction, note("closing")),
        MainQueue::addStep(Step::layout, note("layout")),
        MainQueue::addStep(Step::input, note("input")),
        MainQueue::addStep(Step::animations, note("animations")),
    };
    MainQueue::post([&] {
        notes += "task ";
        // A task posted during a turn waits for the next turn. That turn has no link and no
        // drawing, because the link has ended and no further frame was requested.
        MainQueue::post(note("second"));
        MainQueue::requestFrame();
    });
    auto link = make<DisplayLink>([&](DisplayLink& link) {
        notes += "link ";
        link.invalidate();
    });
    MainQueue::runFor(0);
    EXPECT_EQ(taken(),
              "input task link animations layout closing drawing "
              "input second animations layout closing ");

    // This turn serves requestTurn() up to its layout. After the layout, requestTurn() makes another turn due at once.
    int marks = 0;
    // Counts turns. The request made by the task is served by the turn that is already running,
    // and the one made here during the first count causes a second turn, hence 2 and not 3.
    auto marking = MainQueue::addStep(Step::transaction, [&] {
        if (marks++ == 0) MainQueue::requestTurn();
    });
    MainQueue::post([] { MainQueue::requestTurn(); });
    MainQueue::runFor(0);
    EXPECT_EQ(marks, 2);
}

TEST_F(MainQueueTest, RunsTasksByDueTimeThenByOrderOfPosting) {
    auto cancelled = MainQueue::after(0.1, note("cancelled"));
    auto late = MainQueue::after(0.3, note("late"));
    MainQueue::after(0.1, note("first"));
    MainQueue::after(0.1, [&, cancelled] {
        notes += "second ";
        cancelled->cancel();
    });
    auto victim = MainQueue::after(0.1, note("victim"));
    // Due before the victim, so a task can still cancel one that is already waiting.
    MainQueue::after(0.05, [&] { victim->cancel(); });
    // A negative or NaN delay means due at once, in order of posting, while an infinite delay is
    // never due.
    MainQueue::after(-1, note("now"));
    MainQueue::after(std::nan(""), note("too"));
    MainQueue::after(INFINITY, note("never"));
    cancelled->cancel();
    // The queue itself keeps a waiting task alive, so the weak reference can be locked until the
    // task has run.
    Weak<Task> watcher = MainQueue::after(0.2, note("third"));
    EXPECT_TRUE(watcher.lock()->isPending());

    MainQueue::runFor(0.1);
    MainQueue::runFor(0.1);
    EXPECT_FALSE(watcher.lock());
    EXPECT_EQ(taken(), "now too first second third ");
    EXPECT_TRUE(late->isPending());
    MainQueue::runFor(0.1);  // 0.1 + 0.1 + 0.1 counts as 0.3
    EXPECT_EQ(taken(), "late ");
    EXPECT_FALSE(late->isPending());
    // Cancelling a task that has already run has no effect.
    late->cancel();
}

TEST_F(MainQueueTest, RunsInsideATask) {
    auto layout = MainQueue::addStep(Step::layout, note("layout"));
    MainQueue::post([&] {
        notes += "start ";
        MainQueue::after(0.5, note("inner"));
        // Runs the queue from within one of its own tasks. The time goes from 0 to 1 here, past
        // the 0.2 that the outer runFor() asks for, and the outer call must not turn it back.
        MainQueue::runFor(1);
        notes += "end ";
        EXPECT_EQ(clock->time(), 1);
    });
    MainQueue::post(note("waiting"));
    MainQueue::runFor(0.2);
    // runFor() finishes the interrupted turn first. What the task does afterwards gets another turn.
    EXPECT_EQ(taken(), "start waiting layout layout inner layout end layout ");
    EXPECT_EQ(clock->time(), 1);
}

TEST_F(MainQueueTest, StopsOnEndlessTurns) {
    FatalGuard guard;
    for (Step step : {Step::layout, Step::drawing}) {
        // Without a requested frame, the drawing step would not be reached.
        MainQueue::requestFrame();
        // Waiting inside a layout or drawing step is fatal, unlike waiting inside a task.
        auto waiting = MainQueue::addStep(step, [] { MainQueue::runFor(0); });
        EXPECT_THROW(MainQueue::runFor(1), FatalError);
    }
    // Posts itself again in every turn. The manual clock stands still meanwhile, so runFor(0)
    // would not return by itself. Tasks posted beside it still get their turn before the queue
    // gives up.
    std::function<void()> again = [&] { MainQueue::post(again); };
    again();
    MainQueue::post(note("kept"));
    EXPECT_THROW(MainQueue::runFor(0), FatalError);
    EXPECT_EQ(taken(), "kept ");
}

TEST_F(MainQueueTest, StopsWorkersThatChangeViews) {
    FatalGuard guard;
    int refused = 0;
    std::thread worker([&] {
        for (auto request : {MainQueue::requestFrame, MainQueue::requestTurn}) {
            // The error must be caught on this thread, since an exception that leaves a thread's
            // function ends the process.
            try {
                request();
            } catch (const FatalError&) {
                ++refused;
            }
        }
    });
    worker.join();
    EXPECT_EQ(refused, 2);
}

TEST_F(MainQueueTest, KeepsTheOtherTasksWhenOneFails) {
    FatalGuard guard;
    MainQueue::post([] { fatal("no"); });
    MainQueue::post(note("next"));
    // The error passes through runFor(). The failed task is gone by then, but the one behind it
    // stays queued for the next run.
    EXPECT_THROW(MainQueue::runFor(0), FatalError);
    MainQueue::runFor(0);
    EXPECT_EQ(taken(), "next ");
}

TEST_F(MainQueueTest, SkipsTimeDuringSleep) {
    clock->setDate({1'000'000});
    MainQueue::after(5, note("five"));
    MainQueue::after(2, note("two"));
    int frames = 0;
    auto link = make<DisplayLink>([&](DisplayLink&) { ++frames; });
    // Moves the clock without running anything. The next run catches up on overdue tasks by due
    // time, so "two" precedes "five", but calls the link once and not for each missed frame.
    clock->skip(10);
    EXPECT_EQ(taken(), "");
    EXPECT_EQ(Date::now(), Date{1'000'010});
    MainQueue::runFor(0);
    EXPECT_EQ(taken(), "two five ");
    EXPECT_EQ(frames, 1);

    // A date one second in the future is not less than a week old, and neither is one exactly
    // seven days old.
    EXPECT_TRUE(Date{1'000'010}.isLessThanWeekOld());
    EXPECT_FALSE(Date{1'000'011}.isLessThanWeekOld());
    EXPECT_FALSE(Date{1'000'010 - 7 * 86'400}.isLessThanWeekOld());
}

TEST_F(MainQueueTest, MovesWaitingTasksToANewClock) {
    clock->skip(100);
    // Due at 101 on the old clock. After the change, the remaining delay of 1 second counts from
    // the new clock's time, or the task would wait for its 101.
    MainQueue::after(1, note("task"));
    auto next = make<ManualClock>();
    MainQueue::setClock(next);
    MainQueue::runFor(0.9);
    EXPECT_EQ(taken(), "");
    MainQueue::runFor(0.1);
    EXPECT_EQ(taken(), "task ");
}

TEST_F(MainQueueTest, ShowsFramesOnlyOnRequest) {
    int drawn = 0;
    auto drawing = MainQueue::addStep(Step::drawing, [&] { ++drawn; });
    MainQueue::runFor(1);
    EXPECT_EQ(drawn, 0);
    MainQueue::requestFrame();
    MainQueue::runFor(1);
    EXPECT_EQ(drawn, 1);

    std::vector<double> times;
    auto link = make<DisplayLink>([&](DisplayLink& link) {
        times.push_back(link.timestamp());
        EXPECT_NEAR(link.targetTimestamp() - link.timestamp(), 1 / 60., 2e-6);
        EXPECT_EQ(link.timestamp(), clock->time());
    });
    MainQueue::runFor(0.5);
    // Half a second at 60 frames per second has 30 intervals and thus 31 frames, from 2 to 2.5.
    EXPECT_EQ(times.size(), 31u);  // both ends included
    EXPECT_EQ(times.front(), 2);
    EXPECT_EQ(times.back(), 2.5);
    link->setPaused(true);
    MainQueue::runFor(0.5);
    EXPECT_EQ(times.size(), 31u);
    link->setPaused(false);
    MainQueue::runFor(0.1);
    // 0.1 seconds hold at least 6 more frames, which makes 37 or more.
    EXPECT_GT(times.size(), 36u);

    drawn = 0;
    link = nullptr;
    MainQueue::runFor(1);
    // One frame may still have been requested before the link was released.
    EXPECT_LE(drawn, 1);
}

TEST_F(MainQueueTest, CallsLinksInOrderOfCreationUntilTheyEnd) {
    Ref<DisplayLink> second;
    auto first = make<DisplayLink>([&](DisplayLink&) {
        notes += "first ";
        // Destroys a link that is due later in the same frame, which must then be skipped.
        second = nullptr;
    });
    second = make<DisplayLink>([&](DisplayLink&) { notes += "second "; });
    Ref<DisplayLink> third = make<DisplayLink>([&](DisplayLink& link) {
        notes += "third ";
        // Drops the last outside reference to the link during its own call. The link must survive
        // until the handler returns, and unpausing must not revive it once invalidated.
        third = nullptr;
        link.invalidate();
        link.setPaused(false);
    });
    // Covers two frames, at 0 and at 1/60.
    MainQueue::runFor(1 / 60.);
    EXPECT_EQ(taken(), "first third first ");
}

TEST_F(MainQueueTest, WaitsForWorkersBeforeTimeAdvances) {
    MainQueue::after(0.1, note("timer"));
    WorkerQueue::global()->async([&] {
        // Sleeps in real time while the main thread is inside runFor(). The manual clock must stay
        // at 0 until the worker is done, or the timer would come first.
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        double time = MainQueue::call([&] {
            EXPECT_TRUE(MainQueue::isCurrent());
            notes += "call ";
            return clock->time();
        });
        EXPECT_EQ(time, 0);
        // So many calls at one moment must not be mistaken for endless turns.
        for (int i = 0; i < 3000; ++i) MainQueue::call([] {});
        MainQueue::post(note("post"));
    });
    MainQueue::runFor(0.2);
    EXPECT_EQ(taken(), "call post timer ");

    WorkerQueue::global()->async([&] { MainQueue::post(note("late")); });
    MainQueue::runFor(0);
    EXPECT_EQ(taken(), "late ");
}

TEST_F(MainQueueTest, RunsUntilStoppedInRealTime) {
    MainQueue::setClock(make<SystemClock>());
    MainQueue::after(0.02, note("timer"));
    std::thread outside([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(60));
        MainQueue::post(note("outside"));
        // Stopping is posted as a task, so it takes effect after "outside" has run.
        MainQueue::post(MainQueue::stop);
    });
    MainQueue::run();
    outside.join();
    EXPECT_EQ(taken(), "timer outside ");
    EXPECT_GE(MainQueue::clock()->time(), 0.06);

    double start = MainQueue::clock()->time();
    // With a real clock, time passes even if every turn posts another task, so this must end on
    // time rather than fail as it does with the manual clock.
    std::function<void()> again = [&] { MainQueue::post(again); };
    again();
    MainQueue::runFor(0.05);
    double took = MainQueue::clock()->time() - start;
    EXPECT_GE(took, 0.05);
    EXPECT_LT(took, 1);  // tolerates a busy machine
}

}  // namespace
}  // namespace ui
