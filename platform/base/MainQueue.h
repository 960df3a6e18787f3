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

// A closure that was passed to MainQueue::after(). The queue retains the task until it has run or was cancelled.
class Task : public Object {
public:
    explicit Task(std::function<void()> closure) : closure_(std::move(closure)) {}

    void cancel();  // no-op if it has run
    bool isPending() const;

private:
    friend class MainQueue;

    std::function<void()> closure_;  // null once it runs or was cancelled
    int64_t due_ = 0;                // in microseconds of the clock
    uint64_t number_ = 0;            // ascending in the order of posting
    bool mustRun_ = false;           // MainQueue::clear() runs the closure instead of dropping it
};

// Runs the work of the main thread in turns. Each turn: input; due tasks; display links, if a frame is due; completion
// of finished animations; layout; the end of the turn's transaction; drawing, if a frame is due.
class MainQueue {
public:
    // Run the closure asynchronously, as soon as possible or after a delay. Callable from any thread.
    static void post(std::function<void()> closure);
    static Ref<Task> after(double seconds, std::function<void()> closure);

    // Runs the closure after all that the current task or event handler posts, such as the completion of an animation
    // or the handler of the button that has closed a page.
    static void postAfterCompletions(std::function<void()> closure);

    // Runs the closure on the main thread and returns its result. On a worker, this waits: the main thread must not
    // call sync() on the worker's queue meanwhile, or both would wait forever.
    template <class Closure>
    static std::invoke_result_t<Closure&> call(Closure&& closure) {
        if (isCurrent()) return closure();
        auto task = std::make_shared<std::packaged_task<std::invoke_result_t<Closure&>()>>(std::ref(closure));
        auto result = task->get_future();
        postForWorker([task] { (*task)(); });
        WorkerQueue::Waiting waiting;
        return result.get();
    }

    static bool isCurrent();  // whether the calling thread is the main thread

    // Runs turns for this time, and until nothing is due. If called by a task, the current turn is finished first.
    // Fatal during layout or drawing.
    static void runFor(double seconds);

    static void run();   // the host's event loop; returns after stop()
    static void stop();  // callable from any thread

    static Ref<Clock> clock();               // callable from any thread
    static void setClock(Ref<Clock> clock);  // the remaining times of waiting tasks stay the same
    static void clear();                     // between tests: waits for the workers and drops all tasks

    enum class Step { input, animations, layout, transaction, drawing };
    [[nodiscard]] static Subscription addStep(Step step, std::function<void()> closure);

    // Fatal on workers. Changes of a view that need drawing or layout call these.
    static void requestFrame();  // call when something moves or needs drawing
    // Call when a view needs layout. If the layout of the current turn is over, another turn follows at once.
    static void requestTurn();

private:
    friend class DisplayLink;
    friend class Object;
    friend class Task;
    class State;
    static State& state();

    static void refuseWorkers();
    static void postForWorker(std::function<void()> closure);  // not dropped by clear()
    static void destroyLater(Object* object);
    static void addLink(DisplayLink& link);
    static void removeLink(DisplayLink& link);
};

}  // namespace ui
