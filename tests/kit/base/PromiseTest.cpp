/*
 * Checks how promises settle, call handlers, convert and map values, and let go of what they hold.
 * Handlers append to a shared string in the fixture, and a turn of the main queue delivers them,
 * so the string shows both order and timing. An empty string before the turn proves that nothing
 * ran synchronously. One test settles from several threads, and another drops a promise that was
 * never settled.
 */
#include "kit/base/Promise.h"

#include <thread>

#include "platform/base/WorkerQueue.h"
#include "tests/support/ClockedTest.h"

namespace velmora {
namespace {

class PromiseTest : public ui::ClockedTest {
protected:
    // Both handlers capture the fixture by pointer, so a test has to run the queue before it ends
    // if it wants them delivered while the notes exist. An entry is the name followed by the value
    // or the error's description, such as "a1 " or "a! ".
    void listen(const Promise<int>& promise, const std::string& name) {
        promise.then([this, name](int value) { notes += name + std::to_string(value) + " "; },
                     [this, name](const Ref<ui::Error>& error) { notes += name + error->description() + " "; });
    }
    // Delivers what is queued, then returns the notes and empties them, so that each call reports
    // just what came since the last one.
    std::string afterATurn() {
        ui::MainQueue::runFor(0);
        return std::exchange(notes, "");
    }

    std::string notes;
};

TEST_F(PromiseTest, EachHandlerIsCalledOnceInOrderAndAsynchronously) {
    {
        // The copy shares its state with the original: a handler added to either is called, and
        // settling one settles both. The first settlement wins, so the later 2 and the "late"
        // error leave no trace.
        Promise<int> promise, copy = promise;
        listen(promise, "a");
        listen(copy, "b");
        promise.resolve(1);
        copy.resolve(2);
        copy.reject(make<ui::Error>("late"));
        // Added after the promise was settled, this handler still waits for the next turn and
        // comes after the earlier ones.
        listen(promise, "c");
        EXPECT_EQ(notes, "");
    }  // no copy of the promise is left
    EXPECT_EQ(afterATurn(), "a1 b1 c1 ");

    auto settled = Promise<int>::resolved(3);
    EXPECT_EQ(afterATurn(), "");
    listen(settled, "d");
    EXPECT_EQ(notes, "");
    EXPECT_EQ(afterATurn(), "d3 ");
    EXPECT_EQ(afterATurn(), "");
}

TEST_F(PromiseTest, APromiseIsCreatedFromAnythingThatConvertsToItsValue) {
    auto error = make<ui::Error>("kept");
    auto answer = [&]() -> Promise<Ref<ui::Object>> { return error; };
    Ref<ui::Object> object;
    answer().then([&](const Ref<ui::Object>& value) { object = value; });
    // The outer braces build the promise and the inner ones its vector of two elements, hence the
    // expected size of 2.
    auto list = []() -> Promise<std::vector<int>> { return {{1, 2}}; };
    listen(list().map([](const std::vector<int>& list) { return int(list.size()); }), "a");
    EXPECT_EQ(afterATurn(), "a2 ");
    EXPECT_EQ(object, error);
}

TEST_F(PromiseTest, ErrorsArePassedToErrorHandlers) {
    auto rejected = Promise<int>::rejected(make<ui::Error>("!"));
    // A rejection skips a handler for values when no error handler was given with it.
    rejected.then([](int) { FAIL(); });
    listen(rejected, "a");
    // A null error is replaced by one with a description, so that error handlers can dereference
    // their argument, as listen() does.
    listen(Promise<int>::rejected(nullptr), "b");
    EXPECT_EQ(afterATurn(), "a! bRejected without an error ");
}

TEST_F(PromiseTest, ValuesAreMappedAndErrorsPassedOn) {
    Promise<std::string> text;
    listen(text.map([](const std::string& text) { return int(text.size()); }), "a");
    text.resolve("four");
    // The mapping function is skipped on an error, which reaches the handler of the mapped promise
    // unchanged.
    listen(Promise<int>::rejected(make<ui::Error>("!")).map([](int value) { return value + 1; }), "b");
    EXPECT_EQ(afterATurn(), "a4 b! ");
}

TEST_F(PromiseTest, HandlersFromSeveralThreadsAreCalledOnce) {
    for (int round = 0; round < 50; ++round) {
        Promise<int> promise;
        int calls = 0;
        // The counter is a plain int captured by reference. That is sound only because the
        // handlers run on the main thread, which the expectation checks.
        auto count = [&](int) {
            EXPECT_TRUE(ui::MainQueue::isCurrent());
            ++calls;
        };
        std::vector<std::jthread> threads;
        for (int thread = 0; thread < 4; ++thread)
            threads.emplace_back([promise, thread, count] {
                // Each thread registers its handler before it tries to settle the promise, so
                // registrations race with the settlement by another thread. A handler must be
                // called exactly once whether it came before or after that.
                promise.then(count);
                promise.resolve(thread);
            });
        promise.then(count);
        // Destroying the jthreads joins them, so all four registrations are complete before the
        // queue runs. With the handler added by the main thread that makes five calls.
        threads.clear();
        afterATurn();
        EXPECT_EQ(calls, 5);
    }
}

TEST_F(PromiseTest, APromiseThatCannotBeSettledAnyMoreReleasesItsHandlers) {
    auto kept = make<ui::Error>("");
    Weak<ui::Error> watcher = kept;
    {
        Promise<int> promise;
        promise.then([kept](int) {});
        // From here on the handler's capture is the one strong reference, so the watcher shows how
        // long the promise keeps its handler.
        kept = nullptr;
        EXPECT_TRUE(watcher.lock());
    }
    EXPECT_FALSE(watcher.lock());
}

}  // namespace
}  // namespace velmora
