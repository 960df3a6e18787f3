#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace ui {

// Ends an observation when this object is destroyed or reset, which the observation's own handler may do.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::function<void()> end) : end_(std::move(end)) {}
    Subscription(Subscription&& other) noexcept : end_(std::exchange(other.end_, nullptr)) {}
    Subscription& operator=(Subscription&& other) noexcept {
        if (this != &other) {
            reset();
            end_ = std::exchange(other.end_, nullptr);
        }
        return *this;
    }
    ~Subscription() { reset(); }

    void reset() {
        if (auto end = std::exchange(end_, nullptr)) end();
    }
    explicit operator bool() const { return end_ != nullptr; }

private:
    std::function<void()> end_;
};

// Handlers in order of registration. During a call, handlers may be removed, which takes effect at once, or added,
// which takes effect with the next call, and the list itself may be destroyed.
template <class... Arguments>
class HandlerList {
public:
    using Handler = std::function<void(Arguments...)>;

    HandlerList() = default;
    HandlerList(const HandlerList&) = delete;
    HandlerList& operator=(const HandlerList&) = delete;
    ~HandlerList() {
        if (!entries_) return;
        for (const auto& entry : *entries_) entry->isActive = false;
    }

    Subscription add(Handler handler) {
        if (!entries_) entries_ = std::make_shared<Entries>();
        auto entry = std::make_shared<Entry>(std::move(handler));
        entries_->push_back(entry);
        return Subscription([entries = std::weak_ptr(entries_), ended = std::weak_ptr(entry)] {
            auto entry = ended.lock();
            if (!entry) return;
            entry->isActive = false;
            if (auto list = entries.lock()) std::erase(*list, entry);
        });
    }

    // The current handlers, for calling each once. A handler that is removed before it is called does nothing.
    std::vector<Handler> current() const {
        std::vector<Handler> handlers;
        if (!entries_) return handlers;
        handlers.reserve(entries_->size());
        for (const auto& entry : *entries_) {
            handlers.push_back([entry](Arguments... arguments) {
                if (entry->isActive) entry->handler(std::forward<Arguments>(arguments)...);
            });
        }
        return handlers;
    }

private:
    struct Entry {
        explicit Entry(Handler handler) : handler(std::move(handler)) {}
        Handler handler;
        bool isActive = true;
    };
    using Entries = std::vector<std::shared_ptr<Entry>>;

    std::shared_ptr<Entries> entries_;  // null until the first handler is added, as most lists never get one
};

// A value with observers, which set() calls even if the value is the same. The owner returns a const reference, so that
// others can observe but not set the value.
template <class T>
class Observable {
public:
    using Handler = std::function<void(const T&)>;

    Observable() = default;
    explicit Observable(T value) : value_(std::move(value)) {}

    const T& get() const { return value_; }

    void set(T value) {
        value_ = std::move(value);
        for (const auto& handler : handlers_.current()) handler();
    }

    [[nodiscard]] Subscription observe(Handler handler) const {
        // The handler gets a copy, since it may set the value again or destroy this object.
        return handlers_.add([this, handler = std::move(handler)] { handler(T(value_)); });
    }

    // Also calls the handler once before returning.
    [[nodiscard]] Subscription observeNow(Handler handler) const {
        Subscription subscription = observe(handler);
        handler(T(value_));
        return subscription;
    }

private:
    T value_{};
    mutable HandlerList<> handlers_;
};

}  // namespace ui
