#pragma once

#include <functional>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "kit/base/LoadError.h"
#include "kit/base/Promise.h"
#include "kit/base/VLKLog.h"
#include "platform/base/TypeName.h"

namespace velmora {

// Removes null items, and logs a message if there are any.
template <class Item>
std::vector<Ref<Item>> withoutNull(std::vector<Ref<Item>> items) {
    if (std::erase(items, nullptr) > 0) {
        VLKLog("A response contains null in a list of " + ui::typeName(typeid(Item)), LogType::info);
    }
    return items;
}

// A request to a provider, and the function with which the presenter stores the result:
//     return {store_->updates(), [this](const Ref<Updates>& updates) { updates_ = updates; }};
class Load {
public:
    // `take` stores the result. It may return an error instead, and must then change nothing. A null result counts as
    // an error, and `take` is not called.
    template <class Answer, class Take>
    Load(const Promise<Answer>& promise, Take take)
        : Load(Any(), promise, [take = std::move(take)](const Answer& answer) -> Ref<ui::Error> {
              if constexpr (ui::isRef<Answer>) {
                  if (!answer) return make<LoadError>(LoadError::Kind::unreadable, "the result is null");
              }
              return taken(answer, take);
          }) {}

    // For results that may be null, such as the account when nobody is signed in:
    //     return Load::orNothing(store_->account(), [this](const Ref<Account>& account) { account_ = account; });
    template <class Answer, class Take>
    static Load orNothing(const Promise<Answer>& promise, Take take) {
        return {Any(), promise, [take = std::move(take)](const Answer& answer) { return taken(answer, take); }};
    }

    // Calls the handler once, asynchronously, when the request has finished. Unless the load is outdated, the handler
    // must call its argument, which stores the result and returns the error, if any.
    using Apply = std::function<Ref<ui::Error>()>;
    using Handler = std::function<void(const Apply&)>;
    void whenFinished(const Handler& handler) const { whenFinished_(handler); }

private:
    struct Any {};  // selects the constructor that accepts null results

    template <class Answer, class Take>
    Load(Any, const Promise<Answer>& promise, Take take)
        : whenFinished_([promise, take = std::move(take)](const Handler& handler) {
              promise.whenSettled([=](const Answer* answer, const Ref<ui::Error>& error) {
                  handler([&] { return answer ? take(*answer) : error; });
              });
          }) {}

    template <class Answer, class Take>
    static Ref<ui::Error> taken(const Answer& answer, const Take& take) {
        if constexpr (std::is_void_v<decltype(take(answer))>) {
            take(complete(answer));
            return nullptr;
        } else {
            return take(complete(answer));
        }
    }

    template <class Answer>
    static const Answer& complete(const Answer& answer) {
        return answer;
    }
    template <class Item>
    static std::vector<Ref<Item>> complete(std::vector<Ref<Item>> items) {
        return withoutNull(std::move(items));
    }

    std::function<void(const Handler&)> whenFinished_;
};

}  // namespace velmora
