#pragma once

#include <functional>
#include <optional>

#include "kit/base/LoadError.h"
#include "kit/base/Promise.h"
#include "platform/base/MainQueue.h"

namespace host {

// Thrown by the functions passed to Connection, to fail the request.
struct Refusal {
    velmora::LoadError::Kind reason;
};

// Simulates the network between the app and its data. Can be slow or fail, to show how the screens handle that.
class Connection : public ui::Object {
public:
    double delay = 0;                                 // seconds until each response
    std::optional<velmora::LoadError::Kind> failure;  // fails all further requests

    // Calls answer() on the main thread, since it creates models. If it returns null, the request fails as notFound.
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

    // Calls request() after the delay. request() must settle the promise, or throw a Refusal.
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
