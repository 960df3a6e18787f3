#pragma once

#include <any>
#include <functional>
#include <string>
#include <vector>

#include "kit/base/LoadError.h"
#include "kit/base/Promise.h"

namespace velmora {

// Records requests, which the test answers when and how it likes: in any order, late, with an error, or never.
class ManualRequests {
public:
    std::vector<std::string> asked;  // all requests so far, such as "page app:/today"; their index is their number

    // Answers the last request, or that with the given number. If the promised type differs from that of the value,
    // specify it: answer<Ref<Page>>(make<ArticlePage>()).
    template <class T>
    void answer(T value, size_t number = last) {
        auto promise = std::any_cast<Promise<T>>(&requests_.at(index(number)).promise);
        if (!promise) ui::fatal("\"" + asked.at(index(number)) + "\" is answered with a value of another type");
        promise->resolve(std::move(value));
    }
    void fail(LoadError::Kind kind = LoadError::Kind::failed, size_t number = last) {
        fail(make<LoadError>(kind), number);
    }
    void fail(const Ref<ui::Error>& error, size_t number = last) { requests_.at(index(number)).reject(error); }

protected:
    template <class T>
    Promise<T> ask(std::string request) {
        Promise<T> promise;
        asked.push_back(std::move(request));
        requests_.push_back({promise, [promise](Ref<ui::Error> error) { promise.reject(std::move(error)); }});
        return promise;
    }

private:
    static constexpr size_t last = -1;

    struct Request {
        std::any promise;
        std::function<void(Ref<ui::Error>)> reject;
    };

    size_t index(size_t number) const { return number == last ? requests_.size() - 1 : number; }

    std::vector<Request> requests_;
};

}  // namespace velmora
