#pragma once

#include <deque>
#include <functional>
#include <string>
#include <type_traits>
#include <utility>

#include "platform/base/Object.h"

namespace ui {

// Runs blocks on worker threads, in the order in which they were submitted. On a concurrent queue they overlap, except
// for barriers, which run alone, before all later blocks. All queues share as many threads as there are cores, at least
// eight: create a Waiting in a block that waits for the network, or it delays the work of others.
class WorkerQueue : public Object {
public:
    enum Kind { serial, concurrent };

    WorkerQueue(std::string label, Kind kind) : label_(std::move(label)), kind_(kind) {}

    static Ref<WorkerQueue> global();  // concurrent; calling sync() on it from the main thread is fatal

    const std::string& label() const { return label_; }

    void async(std::function<void()> block) { submit(std::move(block), kind_ == serial); }
    void asyncBarrier(std::function<void()> block) { submit(std::move(block), true); }

    // Run the block on the calling thread when the queue reaches it, and return its result. Fatal if called by a block
    // of the same queue, which would wait forever.
    template <class Block>
    std::invoke_result_t<Block&> sync(Block&& block) {
        waitForPlace(kind_ == serial);
        Place place(*this);
        return block();
    }
    template <class Block>
    std::invoke_result_t<Block&> syncBarrier(Block&& block) {
        waitForPlace(true);
        Place place(*this);
        return block();
    }

    // Create a Waiting while a block waits for the main thread or the network, so that another worker can start.
    class Waiting {
    public:
        Waiting();
        ~Waiting();
        Waiting(const Waiting&) = delete;
        Waiting& operator=(const Waiting&) = delete;
    };

    static bool isAnyBusy();  // whether any submitted block has not finished yet

private:
    // Exists while a thread runs a block of the queue. Blocks that run inside each other are linked.
    struct Place {
        explicit Place(WorkerQueue& queue);
        ~Place();
        Place(const Place&) = delete;
        Place& operator=(const Place&) = delete;

        const Ref<WorkerQueue> queue;
        Place* const outer;
        static thread_local Place* innermost;  // the calling thread's innermost block; null outside of blocks
    };

    struct Entry {
        std::function<void()> start;
        bool isAlone;
    };

    void submit(std::function<void()> block, bool isAlone);
    void waitForPlace(bool isAlone);
    void startWhatMay();

    const std::string label_;
    const Kind kind_;
    std::deque<Entry> waiting_;
    int running_ = 0;
    bool isAloneRunning_ = false;
};

}  // namespace ui
