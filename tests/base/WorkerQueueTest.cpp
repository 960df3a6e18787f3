#include "platform/base/WorkerQueue.h"

#include <atomic>
#include <latch>

#include "tests/support/ClockedTest.h"

namespace ui {
namespace {

class WorkerQueueTest : public ClockedTest {};

TEST_F(WorkerQueueTest, RunsSerialBlocksInOrderAndOneAtATime) {
    auto queue = make<WorkerQueue>("test", WorkerQueue::serial);
    std::vector<int> numbers;  // needs no mutex, since the blocks never overlap
    for (int i = 0; i < 200; ++i) queue->async([&, i] { numbers.push_back(i); });
    int size = queue->sync([&] {
        EXPECT_TRUE(MainQueue::isCurrent());
        return int(numbers.size());
    });
    EXPECT_EQ(size, 200);
    EXPECT_TRUE(std::ranges::is_sorted(numbers));
}

TEST_F(WorkerQueueTest, KeepsItsBlocksWhenItIsReleased) {
    std::atomic<int> runs = 0;
    auto queue = make<WorkerQueue>("test", WorkerQueue::serial);
    Weak<WorkerQueue> watcher = queue;
    for (int i = 0; i < 10; ++i) queue->async([&] { ++runs; });
    queue = nullptr;
    MainQueue::runFor(0);
    EXPECT_EQ(runs, 10);
    EXPECT_FALSE(watcher.lock());
}

TEST_F(WorkerQueueTest, BarriersRunAlone) {
    auto queue = make<WorkerQueue>("test", WorkerQueue::concurrent);
    std::latch overlap(3);  // released only if three blocks run at the same time
    int value = 0;
    std::atomic<int> reading = 0;
    auto read = [&](int expected) {
        return [&, expected] {
            ++reading;
            EXPECT_EQ(value, expected);
            --reading;
        };
    };
    auto write = [&] {
        EXPECT_EQ(reading, 0);
        ++value;
    };
    for (int i = 0; i < 3; ++i) queue->async([&] { overlap.arrive_and_wait(); });
    for (int round = 0; round < 50; ++round) {
        for (int i = 0; i < 5; ++i) queue->async(read(2 * round));
        queue->asyncBarrier(write);
        queue->sync(read(2 * round + 1));
        queue->async(read(2 * round + 1));
        queue->syncBarrier(write);
    }
    EXPECT_EQ(queue->sync([&] { return value; }), 100);
}

TEST_F(WorkerQueueTest, WaitingBlocksLetOthersRun) {
    auto state = make<WorkerQueue>("state", WorkerQueue::serial);
    std::atomic<int> done = 0;
    state->async([] { MainQueue::call([] {}); });
    for (int i = 0; i < 100; ++i) {
        WorkerQueue::global()->async([&] {
            state->sync([] {});
            MainQueue::call([&] { ++done; });
        });
    }
    MainQueue::runFor(0);
    EXPECT_EQ(done, 100);
}

TEST_F(WorkerQueueTest, WaitingForItselfIsFatal) {
    FatalGuard guard;
    for (auto kind : {WorkerQueue::serial, WorkerQueue::concurrent}) {
        auto queue = make<WorkerQueue>("test", kind);
        auto other = make<WorkerQueue>("other", kind);
        auto wait = [&] { other->sync([&] { queue->sync([] {}); }); };
        EXPECT_THROW(queue->sync(wait), FatalError);
        EXPECT_EQ(queue->syncBarrier([] { return 1; }), 1) << "the failed block no longer holds the queue";
    }
    EXPECT_THROW(WorkerQueue::global()->sync([] {}), FatalError);
}

}  // namespace
}  // namespace ui
