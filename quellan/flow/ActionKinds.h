#pragma once

#include "kit/actions/Action.h"
#include "quellan/Kit.h"

namespace quellan {

// Passes the action to `carryOut`, cast to the first type of `Kinds` that matches. Returns false if none matches.
template <class... Kinds, class CarryOut>
bool carryOutAsFirstOf(const Ref<Action>& action, const CarryOut& carryOut) {
    auto isA = [&]<class Kind>(std::type_identity<Kind>) {
        auto match = dynamic_cast<const Kind*>(action.get());
        if (match) carryOut(*match);
        return match != nullptr;
    };
    return (isA(std::type_identity<Kinds>()) || ...);
}

}  // namespace quellan
