#pragma once

#include "kit/actions/Action.h"
#include "quellan/Kit.h"

namespace quellan {

// Hands the action on as the first of these kinds that it is. False: it is none of them.
template <class... Kinds, class CarryOut>
bool carryOutAsFirstOf(const Ref<Action>& action, const CarryOut& carryOut) {
    auto isA = [&]<class Kind>(std::type_identity<Kind>) {
        auto known = dynamic_cast<const Kind*>(action.get());
        if (known) carryOut(*known);
        return known != nullptr;
    };
    return (isA(std::type_identity<Kinds>()) || ...);
}

}  // namespace quellan
