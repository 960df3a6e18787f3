#pragma once

#include <functional>
#include <optional>

#include "kit/base/LoadError.h"
#include "kit/base/Promise.h"
#include "platform/base/MainQueue.h"

namespace host {

// Thrown by whoever is asked for something and has a reason not to give it.
struct Refusal {
    velmora::LoadError::Kind reason;
};

// What lies between the app and its data. It can be made slow, or fail, so that people see what the screens do then.
class Connection : public ui::Object {
public:
    double delay = 0;                                 // seconds until each answer
    std::optional<velmora::LoadError::Kind> failure;  // of whatever is asked for from now on

    // The answer comes from the main thread, where models are made. An answer without an object counts as not found.
    template <class Answer>
    auto ask(Answer answer) const -> velmora::Promise<std::invoke_result_t<Answer&>> {
        velmora::Promise<std::invoke_result_t<Answer&>> promise;
        pass(promise, [promise, answer = std::move(answer)]() mutable {
            auto value = answer();
            if constexpr (std::is_constructible_v<bool, decltype(value)>) {
                if (!value) throw Refusal{velmora::LoadError::Kind::notFound};
            }
            promise.resolve(std::move(value));
        });
        return promise;
    }

    // Lets a request through when its time has come. Unless it is refused, it settles the promise itself.
    template <class T>
    void pass(velmora::Promise<T> promise, std::function<void()> request) const {
        ui::MainQueue::after(delay, [failure = failure, promise, request = std::move(request)] {
            try {
                if (failure) throw Refusal{*failure};
                request();
            } catch (const Refusal& refusal) {
                promise.reject(ui::make<velmora::LoadError>(refusal.reason));
            }
        });
    }
};

}  // namespace host
