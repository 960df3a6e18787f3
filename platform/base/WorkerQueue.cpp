/*
 * Blocks wait in their queue's list until startWhatMay() lets the first ones in and counts them as
 * running. A block from submit() then goes to the shared pool of threads, while a thread in
 * waitForPlace() is told to run its block itself. A Place around the running block gives its place
 * back at the end and lets the next ones in. The pool's mutex guards the lists and counters of all
 * queues and isn't held while a block runs.
 */
#include "platform/base/WorkerQueue.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <utility>

#include "platform/base/MainQueue.h"

namespace ui {

namespace {

// Rises in submit() and falls once the block has run and been destroyed. Blocks of sync() aren't
// counted.
std::atomic<int> busyBlocks = 0;
thread_local bool isWorker = false;

// The threads of all queues. Its mutex also guards the queues' states. Never destroyed: workers may outlive main().
class Pool {
public:
    static Pool& shared() {
        static auto& pool = *new Pool;
        return pool;
    }

    std::mutex mutex;
    std::condition_variable placeCame;  // notified when a thread that waits in waitForPlace() may be able to start

    // Call these with the mutex locked.
    void add(std::function<void()> work) {
        ready_.push_back(std::move(work));
        startThread();
    }
    void beginWaiting() {
        ++waiting_;
        if (!ready_.empty()) startThread();
    }
    void endWaiting() { --waiting_; }

private:
    void startThread() {
        // idle_ includes threads that were started but haven't taken a block yet, so two quick
        // calls of add() start two threads: with 2 ready and 1 idle, another is needed.
        if (ready_.size() > idle_ && threads_ - waiting_ < most_) {
            ++idle_;
            ++threads_;
            std::thread([this] { work(); }).detach();
        } else {
            workCame_.notify_one();
        }
    }

    // Limits running blocks to `most_`. Waiting blocks don't count, or all could wait for blocks that never start.
    bool mayRunMore() const { return threads_ - idle_ - waiting_ < most_; }

    void work() {
        isWorker = true;
        std::unique_lock lock(mutex);
        for (;;) {
            workCame_.wait(lock, [this] { return !ready_.empty() && mayRunMore(); });
            --idle_;
            auto next = std::move(ready_.front());
            ready_.pop_front();
            lock.unlock();
            next();
            // Releases what the block captured before the count falls, and without the lock, since
            // a destructor may submit more blocks.
            next = nullptr;
            if (--busyBlocks == 0) MainQueue::clock()->wake();
            lock.lock();
            ++idle_;
        }
    }

    std::deque<std::function<void()>> ready_;
    std::condition_variable workCame_;
    size_t threads_ = 0;
    size_t idle_ = 0;
    size_t waiting_ = 0;
    const size_t most_ = std::max(8u, std::thread::hardware_concurrency());
};

}  // namespace

// A plain pointer, since thread_local objects are destroyed before the last settings are saved at exit.
thread_local constinit WorkerQueue::Place* WorkerQueue::Place::innermost = nullptr;

Ref<WorkerQueue> WorkerQueue::global() {
    static auto& queue = *new Ref<WorkerQueue>(make<WorkerQueue>("global", concurrent));
    return queue;
}

bool WorkerQueue::isAnyBusy() { return busyBlocks > 0; }

void WorkerQueue::submit(std::function<void()> block, bool isAlone) {
    ++busyBlocks;
    std::function<void()> work = [queue = Ref<WorkerQueue>(this), block = std::move(block)] {
        Place place(*queue);
        block();
    };
    std::lock_guard lock(Pool::shared().mutex);
    waiting_.push_back({[work = std::move(work)]() mutable { Pool::shared().add(std::move(work)); }, isAlone});
    startWhatMay();
}

void WorkerQueue::waitForPlace(bool isAlone) {
    // Looks at the outer blocks too, so a sync() that comes back to the first queue through
    // another one is found.
    for (const Place* place = Place::innermost; place; place = place->outer)
        if (place->queue == this)
            fatal("A block calls sync() on its own queue \"" + label_ + "\" and would wait forever");
    if (MainQueue::isCurrent() && this == global().get())
        fatal("The main thread cannot call sync() on the global queue: use async()");

    bool mayStart = false;
    Pool& pool = Pool::shared();
    std::unique_lock lock(pool.mutex);
    waiting_.push_back({[&] { mayStart = true; }, isAlone});
    startWhatMay();
    // Only the new entry can have started here, since any earlier one was already held back, so no
    // other thread needs a notification.
    if (mayStart) return;
    if (isWorker) pool.beginWaiting();
    pool.placeCame.wait(lock, [&] { return mayStart; });
    if (isWorker) pool.endWaiting();
}

// Call with the pool's mutex locked.
void WorkerQueue::startWhatMay() {
    // Looks only at the first entry, so a barrier holds back all later ones. With A, B, barrier C
    // and D waiting on an idle queue, A and B start; C starts when both have ended, and D after C.
    while (!waiting_.empty() && (waiting_.front().isAlone ? running_ == 0 : !isAloneRunning_)) {
        Entry entry = std::move(waiting_.front());
        waiting_.pop_front();
        ++running_;
        isAloneRunning_ = entry.isAlone;
        entry.start();
    }
}

// startWhatMay() has already counted the block in running_; the Place only takes it off again.
WorkerQueue::Place::Place(WorkerQueue& queue) : queue(queue), outer(std::exchange(innermost, this)) {}

WorkerQueue::Place::~Place() {
    innermost = outer;
    Pool& pool = Pool::shared();
    std::lock_guard lock(pool.mutex);
    --queue->running_;
    queue->isAloneRunning_ = false;
    queue->startWhatMay();
    pool.placeCame.notify_all();
}

// Changes nothing on threads that aren't workers, as these don't count towards the limit.
WorkerQueue::Waiting::Waiting() {
    std::lock_guard lock(Pool::shared().mutex);
    if (isWorker) Pool::shared().beginWaiting();
}

WorkerQueue::Waiting::~Waiting() {
    std::lock_guard lock(Pool::shared().mutex);
    if (isWorker) Pool::shared().endWaiting();
}

}  // namespace ui
