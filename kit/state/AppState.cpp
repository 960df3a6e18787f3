/*
 * Derives yes-or-no answers from the alternative that the state holds.
 */
#include "kit/state/AppState.h"

#include "platform/base/Cases.h"

namespace velmora {

bool AppState::isBuyable() const { return std::holds_alternative<Unknown>(value); }
bool AppState::isLocalApplication() const { return ui::holdsAny<Openable, Updatable, LaunchProhibited>(value); }

bool AppState::hasBeenPurchased() const {
    // Waiting for a purchase does not count as purchased yet, but waiting for an update or a
    // redownload does.
    auto waiting = std::get_if<Waiting>(&value);
    return !isBuyable() && !(waiting && waiting->request == Request::purchase);
}

}  // namespace velmora
