#include "kit/state/AppState.h"

namespace velmora {

template <class... Cases>
static bool isOneOf(const AppState& state) {
    return (std::holds_alternative<Cases>(state.value) || ...);
}

bool AppState::isBuyable() const { return isOneOf<Unknown>(*this); }
bool AppState::isLocalApplication() const { return isOneOf<Openable, Updatable, LaunchProhibited>(*this); }

bool AppState::hasBeenPurchased() const {
    auto waiting = std::get_if<Waiting>(&value);
    return !isBuyable() && !(waiting && waiting->request == Request::purchase);
}

}  // namespace velmora
