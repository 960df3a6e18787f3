#pragma once

#include <cstdint>
#include <functional>
#include <future>
#include <memory>
#include <type_traits>
#include <utility>

#include "platform/base/Clock.h"
#include "platform/base/Object.h"
#include "platform/base/Observable.h"
#include "platform/base/WorkerQueue.h"

namespace ui {

class DisplayLink;

// A closure that waits for its time on the main queue, which owns it until it has run or was cancelled.
class Task : public Object {
public:
    explicit Task(std::function<void()> closure) : closure_(std::move(closure)) {}

    void cancel();  // harmless once it has run
    bool isPending() const;

private:
    friend class MainQueue;

    std::function<void()> closure_;  // none once it runs or was cancelled
    int64_t due_ = 0;                // microseconds of the clock
    uint64_t number_ = 0;            // in the order of posting
    bool mustRun_ = false;           // also when the queue is cleared
};

// The main thread's work, in turns. A turn is: input; the tasks due now; then, when a frame is due, the display links;
// animations that have ended; layout; the closing of the turn's transaction; and, when a frame is due, drawing.
class MainQueue {
public:
    static void post(std::function<void()> closure);  // runs in the next turn; from any thread
    // Runs after the completions that the current turn posts, such as those of an animation or a dismissal that ends
    // in it, and after whatever these post: a page closed by a button first runs the button's handler.
    static void postAfterCompletions(std::function<void()> closure);
    static Ref<Task> after(double seconds, std::function<void()> closure);  // from any thread

    // From a worker: waits until the closure has run on the main thread. On the main thread it runs at once. The main
    // thread must not wait meanwhile for the worker's queue (WorkerQueue::sync), or both would wait forever.
    template <class Closure>
    static std::invoke_result_t<Closure&> call(Closure&& closure) {
        if (isCurrent()) return closure();
        auto task = std::make_shared<std::packaged_task<std::invoke_result_t<Closure&>()>>(std::ref(closure));
        auto result = task->get_future();
        postForWorker([task] { (*task)(); });
        WorkerQueue::Waiting waiting;
        return result.get();
    }

    static bool isCurrent();  // on the main thread

    // Runs whole turns until the time is up and nothing is due any more. Inside a task it first closes the turn it
    // interrupts. Never from inside layout or drawing.
    static void runFor(double seconds);

    static void run();   // the host's event loop: turns until somebody calls stop
    static void stop();  // from any thread

    static Ref<Clock> clock();               // from any thread
    static void setClock(Ref<Clock> clock);  // what waits goes on waiting for the rest of its time
    static void clear();                     // between tests: lets the workers finish and forgets every task

    enum class Step { input, animations, layout, transaction, drawing };
    [[nodiscard]] static Subscription addStep(Step step, std::function<void()> closure);

    // On the main thread alone, as everything that changes a view.
    static void requestFrame();  // something moves or needs drawing
    static void requestTurn();  // something was marked for layout; if this turn's is over, the next turn is due at once

private:
    friend class DisplayLink;
    friend class Object;
    friend class Task;
    class State;
    static State& state();

    static void refuseWorkers();
    static void postForWorker(std::function<void()> closure);  // not even clear forgets it
    static void destroyLater(Object* object);
    static void addLink(DisplayLink& link);
    static void removeLink(DisplayLink& link);
};

}  // namespace ui
