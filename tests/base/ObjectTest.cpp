/*
 * Checks the reference counting behind Ref and Weak: conversions between an object and its
 * protocols, references taken during construction and destruction, failing constructors, and
 * release on worker threads. The small classes at the top form a hierarchy in which a protocol is
 * not itself an Object. A static counter of living instances shows whether something was leaked or
 * destroyed too early.
 */
#include "platform/base/Object.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>
#include <unordered_set>

#include "platform/base/MainQueue.h"

namespace ui {
namespace {

class Undefined;

// A Ref to an incomplete type can be stored, copied and destroyed.
struct Holder {
    Ref<Undefined> owner;
    Weak<Undefined> watcher;
};

// Copies, assigns and destroys a Holder at a point where Undefined is only declared, so this must
// compile without its definition.
Holder copyOf(const Holder& holder) {
    Holder copy = holder;
    copy = holder;
    return copy;
}

class Scrolling {
public:
    virtual ~Scrolling() = default;
    virtual int offset() const { return 0; }
};

// Inherits virtually, as Page does, so that a Book contains a single Scrolling and converting to
// it is not ambiguous.
class Paging : public virtual Scrolling {
public:
    virtual int page() const = 0;
};

class Undefined : public Object {
public:
    static inline int living = 0;
    Undefined() { ++living; }
    ~Undefined() override { --living; }
};

class Page : public Undefined, public virtual Scrolling {};
class Book : public Page, public virtual Paging {
public:
    int offset() const override { return 7; }
    int page() const override { return 3; }
};

TEST(ObjectTest, RefsMayHaveIncompleteTypes) {
    Holder holder{make<Undefined>(), {}};
    holder.watcher = holder.owner;
    Holder copy = copyOf(holder);
    holder = {};
    EXPECT_EQ(copy.watcher.lock(), copy.owner);
    // Becomes the only owner after the next line, through a base class. The object must live on
    // until this reference is cleared too.
    Ref<Object> object = copy.owner;
    copy.owner = nullptr;
    EXPECT_EQ(Undefined::living, 1);
    object = nullptr;
    EXPECT_EQ(Undefined::living, 0);
    EXPECT_FALSE(copy.watcher.lock());
}

TEST(ObjectTest, FindsTheObjectBehindAProtocol) {
    Ref<Book> book = make<Book>();
    Ref<Paging> paging = book;
    Ref<Scrolling> scrolling = paging;
    Ref<Object> object = scrolling;
    Scrolling* pointer = scrolling.get();
    Weak<Scrolling> weak = pointer;
    EXPECT_EQ(object, book);
    // A Ref made from a plain pointer or reference to a protocol must join the existing count
    // instead of starting a second one.
    EXPECT_EQ(Ref<Object>(pointer), book);
    EXPECT_EQ(Ref<Scrolling>(*pointer), paging);
    EXPECT_TRUE(scrolling == book.get() && book != nullptr);
    // Equality and hash depend on the object, not on the address of the base class part that a Ref
    // points to.
    EXPECT_EQ(std::unordered_set<Ref<Object>>({book, paging, scrolling}).size(), 1u);

    EXPECT_EQ(as<Paging>(scrolling)->page(), 3);
    EXPECT_EQ(as<Book>(*pointer)->offset(), 7);
    EXPECT_FALSE(as<Paging>(make<Page>()));
    EXPECT_FALSE(as<Paging>(nullptr));

    book = nullptr, paging = nullptr, object = nullptr;
    EXPECT_EQ(weak.lock()->offset(), 7);
    scrolling = nullptr;
    EXPECT_FALSE(weak.lock());
    EXPECT_EQ(Undefined::living, 0);

    FatalGuard guard;
    // There is no Object behind this one, so nothing could count its references.
    Scrolling loose;
    EXPECT_THROW(Ref<Scrolling>{loose}, FatalError);
}

TEST(ObjectTest, NamesItsClass) {
    EXPECT_EQ(className(make<Book>()), "Book");
    EXPECT_EQ(make<Page>()->description(), "Page");
    EXPECT_EQ(className(nullptr), "none");
}

// Makes a Weak to itself in its constructor, and locks it there and in its destructor.
class Player : public Object {
public:
    explicit Player(Weak<Player>& delegate, std::string& calls) : delegate_(delegate), calls_(calls) {
        delegate_ = this;
        // The first Ref comes and goes before make() has returned its own. Its release must not
        // destroy the half-built object.
        Ref<Player> passed = this;
        passed->call("constructor");
    }
    ~Player() override {
        // Taking and releasing a Ref here must not start a second destruction. The weak reference
        // no longer locks at this point, so call() adds nothing.
        Ref<Player> passed = this;
        passed = nullptr;
        call("destructor");
    }
    // Runs after the constructor, when isMade() is already true.
    void didMake() override { call(isMade() ? "made" : "unmade"); }

    void call(const std::string& where) {
        if (auto delegate = delegate_.lock()) delegate->calls_ += where + " ";
    }

private:
    Weak<Player>& delegate_;
    std::string& calls_;
};

TEST(ObjectTest, WeakWorksFromTheConstructorUntilTheLastRefIsReleased) {
    Weak<Player> delegate;
    std::string calls;
    // The returned Ref is dropped at the end of this statement, which destroys the player.
    make<Player>(delegate, calls);
    EXPECT_EQ(calls, "constructor made ");
    EXPECT_FALSE(delegate.lock());
}

class Unmakeable : public Undefined {
public:
    explicit Unmakeable(Weak<Object>& watcher) {
        // The weak reference outlives the failed constructor and must then lock to null, not to
        // freed memory.
        watcher = this;
        fatal("no");
    }
};

class Undone : public Undefined {
public:
    // Fails when the object is already complete, so make() has to destroy it, while a throwing
    // constructor unwinds by itself.
    void didMake() override { fatal("no"); }
};

TEST(ObjectTest, LeaksNothingIfItsConstructorThrows) {
    FatalGuard guard;
    Weak<Object> watcher;
    EXPECT_THROW(make<Unmakeable>(watcher), FatalError);
    EXPECT_THROW(make<Undone>(), FatalError);
    EXPECT_FALSE(watcher.lock());
    EXPECT_EQ(Undefined::living, 0);
}

TEST(ObjectTest, IsDestroyedOnTheMainThreadWhileWorkersLockIt) {
    struct Witness : Object {
        explicit Witness(std::atomic<int>& elsewhere) : elsewhere(elsewhere) {}
        ~Witness() override { elsewhere += !MainQueue::isCurrent(); }
        std::atomic<int>& elsewhere;
    };
    std::atomic<int> elsewhere = 0;
    std::atomic<bool> isOver = false;
    Weak<Witness> watcher;
    // Which thread drops the last reference depends on timing, so the race is repeated many times.
    for (int i = 0; i < 500; ++i) {
        Ref<Witness> witness = make<Witness>(elsewhere);
        watcher = witness;
        // A successful lock makes this thread an owner for a moment, and possibly the last one.
        std::thread first([watcher] { watcher.lock(); });
        std::thread second([witness = std::move(witness)]() mutable { witness = nullptr; });
        first.join();
        second.join();
        EXPECT_FALSE(watcher.lock());
    }
    // Lets destructions that were handed over to the main thread run before the count is checked.
    MainQueue::runFor(0);
    EXPECT_EQ(elsewhere, 0);
}

}  // namespace
}  // namespace ui
