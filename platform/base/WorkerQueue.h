#pragma once

#include <deque>
#include <functional>
#include <string>
#include <type_traits>
#include <utility>

#include "platform/base/Object.h"

namespace ui {

// Blocks of work away from the main thread. They start in the order they were submitted; on a concurrent queue they
// overlap, except for barriers, which run alone and hold back all that come after them. All queues share
// their threads with the framework, one for each core and at least eight: a block that waits for the network says so by
// a Waiting.
class WorkerQueue : public Object {
public:
    enum Kind { serial, concurrent };

    WorkerQueue(std::string label, Kind kind) : label_(std::move(label)), kind_(kind) {}

    static Ref<WorkerQueue> global();  // concurrent; the main thread never waits for it

    const std::string& label() const { return label_; }

    void async(std::function<void()> block) { submit(std::move(block), kind_ == serial); }
    void asyncBarrier(std::function<void()> block) { submit(std::move(block), true); }

    // These run the block on the calling thread as soon as it may start, and return its result. Waiting for a queue
    // from one of its own blocks is fatal.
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

    // Lets another worker start while this one waits: for the main thread, for an answer from outside.
    class Waiting {
    public:
        Waiting();
        ~Waiting();
        Waiting(const Waiting&) = delete;
        Waiting& operator=(const Waiting&) = delete;
    };

    static bool isAnyBusy();  // a block is running or waiting to run

private:
    // Exists while a thread runs a block of the queue. Blocks that run inside each other are linked.
    struct Place {
        explicit Place(WorkerQueue& queue);
        ~Place();
        Place(const Place&) = delete;
        Place& operator=(const Place&) = delete;

        const Ref<WorkerQueue> queue;
        Place* const outer;
        static thread_local Place* innermost;  // of the calling thread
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
