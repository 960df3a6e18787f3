#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "kit/base/Object.h"
#include "platform/base/Error.h"
#include "platform/base/MainQueue.h"

namespace velmora {

using Done = std::monostate;  // the value of a promise that only reports success

// The result of an asynchronous operation: a value or an error. Copies share it. Settle it on any thread. Each handler
// runs once, asynchronously on the main thread, in the order of registration, even if no copy of the promise is left.
template <class T>
class Promise {
public:
    // Pending. Explicit, because `return {};` would return a promise that never settles.
    explicit Promise() : outcome_(std::make_shared<Outcome>()) {}

    // Resolved. For functions that return a promise: `return page;`, or `return {{}};` for an empty list.
    template <std::convertible_to<T> Value = T>
    Promise(Value&& value) : Promise() {
        resolve(std::forward<Value>(value));
    }
    static Promise resolved(T value) { return Promise(std::move(value)); }
    static Promise rejected(Ref<ui::Error> error) {
        Promise promise;
        promise.reject(std::move(error));
        return promise;
    }

    // Settle the promise. No-op if it is already settled.
    void resolve(T value) const { settle(std::move(value), nullptr); }
    void reject(Ref<ui::Error> error) const {
        settle({}, error ? std::move(error) : make<ui::Error>("Rejected without an error"));
    }

    void then(std::function<void(const T&)> perform,
              std::function<void(const Ref<ui::Error>&)> orCatch = nullptr) const {
        whenSettled(
            [perform = std::move(perform), orCatch = std::move(orCatch)](const T* value, const Ref<ui::Error>& error) {
                if (value) {
                    if (perform) perform(*value);
                } else {
                    if (orCatch) orCatch(error);
                }
            });
    }

    // One handler for both outcomes. The value is null if there is an error, and the error is null otherwise.
    using Handler = std::function<void(const T* value, const Ref<ui::Error>& error)>;
    void whenSettled(Handler handler) const {
        std::lock_guard lock(outcome_->mutex);
        if (outcome_->isSettled()) {
            post(std::move(handler));
        } else {
            outcome_->waiting.push_back(std::move(handler));
        }
    }

    // Returns a promise of the function's result for the value. Errors are passed on.
    template <class Function>
    auto map(Function function) const {
        Promise<std::remove_cvref_t<std::invoke_result_t<Function&, const T&>>> mapped;
        whenSettled([mapped, function = std::move(function)](const T* value, const Ref<ui::Error>& error) mutable {
            value ? mapped.resolve(function(*value)) : mapped.reject(error);
        });
        return mapped;
    }

private:
    struct Outcome {
        bool isSettled() const { return value || error; }

        std::mutex mutex;  // guards the other members, which are constant once the promise is settled
        std::optional<T> value;
        Ref<ui::Error> error;
        std::vector<Handler> waiting;
    };

    void settle(std::optional<T> value, Ref<ui::Error> error) const {
        std::lock_guard lock(outcome_->mutex);
        if (outcome_->isSettled()) return;
        outcome_->value = std::move(value);
        outcome_->error = std::move(error);
        for (auto& handler : std::exchange(outcome_->waiting, {})) post(std::move(handler));
    }

    void post(Handler handler) const {
        ui::MainQueue::post([outcome = outcome_, handler = std::move(handler)] {
            handler(outcome->value ? &*outcome->value : nullptr, outcome->error);
        });
    }

    std::shared_ptr<Outcome> outcome_;
};

}  // namespace velmora
