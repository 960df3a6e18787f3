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

// What is missing from a list is left out, and the log says so.
template <class Item>
std::vector<Ref<Item>> withoutMissing(std::vector<Ref<Item>> items) {
    if (std::erase(items, nullptr) > 0) {
        VLKLog("An answer has empty places in a list of " + ui::typeName(typeid(Item)), LogType::info);
    }
    return items;
}

// A question put to a provider, and how the presenter takes the answer:
//     return {store_->updates(), [this](const Ref<Updates>& updates) { updates_ = updates; }};
class Load {
public:
    // What takes the answer may return an error instead, and then changes nothing. An answer of nothing counts as an
    // error and is not taken.
    template <class Answer, class Take>
    Load(const Promise<Answer>& promise, Take take)
        : Load(Any(), promise, [take = std::move(take)](const Answer& answer) -> Ref<ui::Error> {
              if constexpr (ui::isRef<Answer>) {
                  if (!answer) return make<LoadError>(LoadError::Kind::unreadable, "the answer is empty");
              }
              return taken(answer, take);
          }) {}

    // Where nothing is an answer too: nobody is signed in.
    //     return Load::orNothing(store_->account(), [this](const Ref<Account>& account) { account_ = account; });
    template <class Answer, class Take>
    static Load orNothing(const Promise<Answer>& promise, Take take) {
        return {Any(), promise, [take = std::move(take)](const Answer& answer) { return taken(answer, take); }};
    }

    // The handler is called once, in a later turn. It decides whether the answer is still wanted, and then has it
    // taken: that returns what went wrong, if anything.
    using Taking = std::function<Ref<ui::Error>()>;
    using Handler = std::function<void(const Taking&)>;
    void whenAnswered(const Handler& handler) const { whenAnswered_(handler); }

private:
    struct Any {};  // any answer is taken

    template <class Answer, class Take>
    Load(Any, const Promise<Answer>& promise, Take take)
        : whenAnswered_([promise, take = std::move(take)](const Handler& handler) {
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
        return withoutMissing(std::move(items));
    }

    std::function<void(const Handler&)> whenAnswered_;
};

}  // namespace velmora
