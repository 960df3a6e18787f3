/*
 * Runs the main thread's work in turns, each passing through input, due tasks, display links,
 * animations, layout, transaction and drawing. Any thread can post tasks, which wait in a map
 * sorted by due time; between turns, the main thread waits on the clock until the next task or
 * frame is due or another thread wakes it. The mutex guards the tasks, the clock and the objects
 * to destroy, while phases, frames and links belong to the main thread. Display links and drawing
 * are skipped unless a requested frame is due.
 */
#include "platform/base/MainQueue.h"

#include <unistd.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <deque>
#include <iterator>
#include <limits>
#include <map>
#include <mutex>
#include <vector>

#include "platform/base/DisplayLink.h"

namespace ui {

namespace {

constexpr int64_t never = std::numeric_limits<int64_t>::max();

double toSeconds(int64_t microseconds) { return microseconds / 1e6; }

// Schedules sixty frames a second, at equal intervals from the first frame after a pause.
class FrameClock {
public:
    bool isDue(int64_t now) const { return isWanted_ && nextFrame() <= now; }
    int64_t due() const { return isWanted_ ? nextFrame() : never; }

    void request(int64_t now) {
        if (isWanted_) return;
        isWanted_ = true;
        // After a pause, the old grid's next frame lies in the past, so a new grid starts now and
        // its first frame is due at once. Otherwise the old rhythm continues.
        if (nextFrame() < now) restart(now);
    }
    void restart(int64_t now) {
        start_ = now;
        shown_ = -1;
    }
    void didShow(int64_t now) {
        isWanted_ = false;
        // Records the frame that belongs to the current time, so frames missed by a slow turn are
        // skipped, not caught up.
        shown_ = frameAt(now);
    }

    int64_t current(int64_t now) const { return timeOf(frameAt(now)); }
    int64_t following(int64_t now) const { return timeOf(frameAt(now) + 1); }

private:
    static constexpr int64_t second = 1'000'000, framesInSecond = 60;

    int64_t frameAt(int64_t now) const { return (now - start_) * framesInSecond / second; }
    // Rounds up because frameAt() rounds down: frame 1 is at 16667 µs, which frameAt() maps back
    // to 1. At 16666 µs it would still count as frame 0.
    int64_t timeOf(int64_t frame) const { return start_ + (frame * second + framesInSecond - 1) / framesInSecond; }
    int64_t nextFrame() const { return timeOf(shown_ + 1); }

    int64_t start_ = 0;
    int64_t shown_ = -1;
    bool isWanted_ = false;
};

}  // namespace

// Never destroyed, since workers and destructors of static objects use it until the program ends.
class MainQueue::State {
public:
    // Callable from any thread.
    Ref<Task> add(Ref<Task> task, double seconds);
    void cancel(Task& task) { take(task); }
    bool isPending(const Task& task);
    void destroyLater(Object* object);
    Ref<Clock> clock();
    void stop();

    // Main thread only.
    void runFor(double seconds);
    void run();
    void setClock(Ref<Clock> clock);
    void clear();
    void requestFrame();
    void requestTurn() { isTurnDue_ = true; }

    HandlerList<>& step(Step step) { return steps_[static_cast<size_t>(step)]; }
    std::vector<Weak<DisplayLink>>& links() { return links_; }

private:
    // The order is the order of a turn: finishTurn() adds one to reach the next phase, and
    // requestFrame() compares phases.
    enum class Phase { none, input, tasks, displayLinks, animations, layout, transaction, drawing };
    using Key = std::pair<int64_t, uint64_t>;  // due time, then order of posting

    // The key contains the due time, so a task's due_ must not change while it is in the map.
    // Tasks due at the same time run in the order of posting.
    static Key keyOf(const Task& task) { return {task.due_, task.number_}; }

    int64_t now() { return toMicroseconds(clock()->time()); }
    int64_t nextDue();

    void runTurn();
    void finishTurn();
    void enter(Phase phase);
    std::vector<std::function<void()>> dueTasks();
    std::vector<std::function<void()>> dueLinks();
    std::function<void()> take(Task& task);  // removes the task from the queue and returns its closure
    void perform(Task& task);
    void destroyObjects();
    void requestFrameForLinks();

    std::mutex mutex_;
    std::map<Key, Ref<Task>> tasks_;
    uint64_t lastNumber_ = 0;
    std::vector<Object*> objectsToDestroy_;
    Ref<Clock> clock_ = make<SystemClock>();

    Phase phase_ = Phase::none;
    // A member, not a local variable, so that a nested runFor() can finish the phase its caller is
    // in.
    std::deque<std::function<void()>> rest_;  // remaining closures of the current phase
    int64_t turnTime_ = 0;
    bool isTurnDue_ = false;
    std::atomic<bool> isStopped_ = false;
    FrameClock frames_;
    std::array<HandlerList<>, 5> steps_;
    std::vector<Weak<DisplayLink>> links_;
};

Ref<Task> MainQueue::State::add(Ref<Task> task, double seconds) {
    Ref<Clock> clock;
    {
        std::lock_guard lock(mutex_);
        // Read under the same lock as the insertion, so setClock() cannot come between them and
        // leave a due time of the old clock.
        clock = clock_;
        task->due_ = toMicroseconds(clock->time()) + toMicroseconds(seconds);
        task->number_ = ++lastNumber_;
        tasks_.emplace(keyOf(*task), task);
    }
    // The main thread isn't waiting while it runs this, so only other threads need to end a wait.
    if (!isCurrent()) clock->wake();
    return task;
}

std::function<void()> MainQueue::State::take(Task& task) {
    // Declared before the lock, to be destroyed after its release, since their destructors may run any code.
    std::function<void()> closure;
    decltype(tasks_)::node_type owner;
    std::lock_guard lock(mutex_);
    // An empty closure marks the task as run or cancelled, so whichever of perform() and cancel()
    // comes first gets the closure and the other gets nothing.
    closure.swap(task.closure_);
    owner = tasks_.extract(keyOf(task));
    return closure;
}

bool MainQueue::State::isPending(const Task& task) {
    std::lock_guard lock(mutex_);
    return task.closure_ != nullptr;
}

void MainQueue::State::destroyLater(Object* object) {
    {
        std::lock_guard lock(mutex_);
        objectsToDestroy_.push_back(object);
        // The first object posts the task, and later ones join the list it will take. The lock
        // ends before posting, since add() locks the same mutex.
        if (objectsToDestroy_.size() > 1) return;
    }
    postForWorker([this] { destroyObjects(); });
}

void MainQueue::State::destroyObjects() {
    std::vector<Object*> objects;
    {
        std::lock_guard lock(mutex_);
        // Deletes after unlocking, since a destructor may post tasks or call destroyLater() again.
        objects.swap(objectsToDestroy_);
    }
    for (Object* object : objects) delete object;
}

Ref<Clock> MainQueue::State::clock() {
    std::lock_guard lock(mutex_);
    return clock_;
}

void MainQueue::State::setClock(Ref<Clock> clock) {
    int64_t start = toMicroseconds(clock->time());
    // Keeps the remaining delays: if the old clock shows 10 s and the new one 0 s, a task due at
    // 12 s becomes due at 2 s.
    int64_t shift = start - now();
    std::lock_guard lock(mutex_);
    std::swap(clock_, clock);
    decltype(tasks_) moved;
    for (auto& [key, task] : tasks_) {
        task->due_ += shift;
        moved.emplace(keyOf(*task), task);
    }
    tasks_.swap(moved);
    frames_.restart(start);
    turnTime_ = start;
}

void MainQueue::State::clear() {
    isTurnDue_ = false;
    frames_ = FrameClock();
    // The new FrameClock has forgotten the request that kept running links going.
    requestFrameForLinks();
    for (bool isOver = false; !isOver;) {
        decltype(tasks_) forgotten;
        {
            std::lock_guard lock(mutex_);
            forgotten.swap(tasks_);
        }
        // Tasks of postForWorker() still run, so objects handed to destroyLater() are deleted.
        // Their closures may post more, hence the loop.
        for (auto& [key, task] : forgotten) task->mustRun_ ? perform(*task) : cancel(*task);
        // A false result means that another thread woke the clock, perhaps with a new task, so the
        // queue is checked again.
        isOver = forgotten.empty() && clock()->waitUntil(clock()->time());
    }
}

// From the tasks phase on, the turn's own time is used: a grid restarted at a later now() would
// not be due in this turn's drawing phase. During input, turnTime_ is still that of the previous
// turn.
void MainQueue::State::requestFrame() { frames_.request(phase_ > Phase::input ? turnTime_ : now()); }

void MainQueue::State::runFor(double seconds) {
    constexpr int mostTurnsAtOnce = 1000;
    if (!isCurrent()) fatal("MainQueue::runFor can only be called on the main thread");
    if (phase_ == Phase::layout || phase_ == Phase::drawing)
        fatal("MainQueue::runFor cannot be called during layout or drawing");

    int64_t end = now() + toMicroseconds(seconds);
    // Must be read before finishTurn(), which resets the phase.
    bool isInsideTurn = phase_ != Phase::none;
    finishTurn();
    for (int turnsAtOnce = 0;;) {
        int64_t before = turnTime_;
        runTurn();
        // Counts turns in which time stands still and no worker is busy; any other turn resets the
        // count.
        turnsAtOnce = turnTime_ == before && !WorkerQueue::isAnyBusy() ? turnsAtOnce + 1 : 0;
        if (turnsAtOnce > mostTurnsAtOnce)
            fatal("Endless loop: a closure or a layout requests another turn at once, a thousand times in a row");

        int64_t due = nextDue();
        if (due > end) {
            // If woken before the end, the loop goes on, since a task may have arrived that is due
            // within the period.
            if (clock()->waitUntil(toSeconds(end))) break;
        } else if (due > now()) {
            clock()->waitUntil(toSeconds(due));
        }
    }
    isTurnDue_ = isInsideTurn;  // so that all steps also run after the rest of the calling closure
}

void MainQueue::State::run() {
    isStopped_ = false;
    finishTurn();
    while (!isStopped_) {
        runTurn();
        int64_t due = nextDue();
        // With nothing due, toSeconds(never) is far beyond the limit of toMicroseconds(), which
        // SystemClock uses to cap it.
        if (!isStopped_ && due > now()) clock()->waitUntil(toSeconds(due));
    }
}

void MainQueue::State::stop() {
    // Set before waking, so that the main thread sees the flag when its wait ends.
    isStopped_ = true;
    if (!isCurrent()) clock()->wake();
}

int64_t MainQueue::State::nextDue() {
    // Zero is never later than now, so the callers start the next turn without waiting.
    if (isTurnDue_) return 0;
    std::lock_guard lock(mutex_);
    return std::min(frames_.due(), tasks_.empty() ? never : tasks_.begin()->first.first);
}

void MainQueue::State::runTurn() {
    // Replaces whatever is left in rest_, so an unfinished turn must be completed with
    // finishTurn() first.
    enter(Phase::input);
    finishTurn();
}

// Runs the remaining phases of the current turn. A closure may call runFor(), which finishes the turn itself; then
// nothing is left to do here.
void MainQueue::State::finishTurn() {
    try {
        while (phase_ != Phase::none) {
            if (rest_.empty()) {
                enter(phase_ == Phase::drawing ? Phase::none : Phase(int(phase_) + 1));
            } else {
                // Removed from the queue before the call, since the closure may call runFor(),
                // which works through rest_ itself.
                auto next = std::move(rest_.front());
                rest_.pop_front();
                next();
            }
        }
    } catch (...) {
        // Drops the rest of the turn, so that a caller that catches the error can start a new one.
        phase_ = Phase::none;
        rest_.clear();
        throw;
    }
}

void MainQueue::State::enter(Phase phase) {
    phase_ = phase;
    std::vector<std::function<void()>> closures;
    switch (phase) {
        case Phase::none:
            break;
        case Phase::input:
            closures = step(Step::input).current();
            break;
        case Phase::tasks:
            // Fixed for the rest of the turn, so tasks, links and drawing agree on what is due,
            // however long the closures take.
            turnTime_ = now();
            closures = dueTasks();
            break;
        case Phase::displayLinks:
            closures = dueLinks();
            break;
        case Phase::animations:
            closures = step(Step::animations).current();
            break;
        case Phase::layout:
            closures = step(Step::layout).current();
            break;
        case Phase::transaction:
            // This turn has served the requests made up to here. Those made by transaction or
            // drawing closures lead to another turn.
            isTurnDue_ = false;
            closures = step(Step::transaction).current();
            break;
        case Phase::drawing:
            if (!frames_.isDue(turnTime_)) break;
            // Ends the request before the drawing closures run, so that a request made while
            // drawing counts for the next frame.
            frames_.didShow(turnTime_);
            requestFrameForLinks();
            closures = step(Step::drawing).current();
            break;
    }
    rest_.assign(std::make_move_iterator(closures.begin()), std::make_move_iterator(closures.end()));
}

std::vector<std::function<void()>> MainQueue::State::dueTasks() {
    std::vector<std::function<void()>> closures;
    std::lock_guard lock(mutex_);
    for (auto& [key, task] : tasks_) {
        if (key.first > turnTime_) break;
        // The task stays in the map until its turn comes, so an earlier closure can still cancel
        // it. Tasks posted meanwhile wait for a later turn.
        closures.push_back([this, task = task] { perform(*task); });
    }
    return closures;
}

void MainQueue::State::perform(Task& task) {
    if (auto closure = take(task)) closure();
}

std::vector<std::function<void()>> MainQueue::State::dueLinks() {
    std::vector<std::function<void()>> closures;
    if (!frames_.isDue(turnTime_)) return closures;
    // All links of a frame get the same times: with a grid from 0, a turn at 20000 µs gives 16667
    // and 33334 µs.
    double timestamp = toSeconds(frames_.current(turnTime_));
    double targetTimestamp = toSeconds(frames_.following(turnTime_));
    for (const auto& link : links_) {
        closures.push_back([=] {
            auto running = link.lock();
            // Checked only now, since an earlier closure may have paused or released the link. The
            // strong reference keeps it alive during its own call.
            if (running && running->isRunning()) running->show(timestamp, targetTimestamp);
        });
    }
    return closures;
}

void MainQueue::State::requestFrameForLinks() {
    bool isAnyRunning = std::ranges::any_of(links_, [](const auto& link) {
        auto running = link.lock();
        return running && running->isRunning();
    });
    if (isAnyRunning) requestFrame();
}

MainQueue::State& MainQueue::state() {
    static auto& state = *new State;
    return state;
}

void Task::cancel() { MainQueue::state().cancel(*this); }
bool Task::isPending() const { return MainQueue::state().isPending(*this); }

void MainQueue::post(std::function<void()> closure) { after(0, std::move(closure)); }

void MainQueue::postAfterCompletions(std::function<void()> closure) {
    // Posting twice puts the closure behind tasks that were posted before the first one ran.
    post([closure = std::move(closure)] { post(closure); });
}

Ref<Task> MainQueue::after(double seconds, std::function<void()> closure) {
    return state().add(make<Task>(std::move(closure)), seconds);
}

void MainQueue::postForWorker(std::function<void()> closure) {
    auto task = make<Task>(std::move(closure));
    // Set before the task is added, since clear() may take it from the queue immediately
    // afterwards.
    task->mustRun_ = true;
    state().add(std::move(task), 0);
}

bool MainQueue::isCurrent() {
    // On Linux, the main thread's id equals the process id. The result is kept per thread to avoid
    // repeated system calls.
    thread_local const bool isMainThread = getpid() == gettid();
    return isMainThread;
}

void MainQueue::runFor(double seconds) { state().runFor(seconds); }
void MainQueue::run() { state().run(); }
void MainQueue::stop() { state().stop(); }

Ref<Clock> MainQueue::clock() { return state().clock(); }
void MainQueue::setClock(Ref<Clock> clock) { state().setClock(std::move(clock)); }
void MainQueue::clear() { state().clear(); }

Subscription MainQueue::addStep(Step step, std::function<void()> closure) {
    return state().step(step).add(std::move(closure));
}

// Called by all changes of a view that need drawing or another turn.
void MainQueue::refuseWorkers() {
    if (!isCurrent()) fatal("Views can only be changed on the main thread: use MainQueue::post");
}

void MainQueue::requestFrame() {
    refuseWorkers();
    state().requestFrame();
}

void MainQueue::requestTurn() {
    refuseWorkers();
    state().requestTurn();
}

void MainQueue::destroyLater(Object* object) { state().destroyLater(object); }

void MainQueue::addLink(DisplayLink& link) {
    state().links().emplace_back(link);
    // Starts the cycle; after each frame, requestFrameForLinks() renews the request while a link
    // is running.
    requestFrame();
}

void MainQueue::removeLink(DisplayLink& link) { std::erase(state().links(), Weak<DisplayLink>(link)); }

}  // namespace ui
