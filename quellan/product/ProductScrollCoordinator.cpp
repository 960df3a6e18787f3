/*
 * Turns scroll positions into one of two header modes and tells a handler when the mode changes.
 * The distance set last is the threshold for the following didScroll().
 */
#include "quellan/product/ProductScrollCoordinator.h"

#include <utility>

namespace quellan {

using enum ProductNavigationBarMode;

void ProductScrollCoordinator::setLockupDistance(std::optional<double> distance) {
    lockupDistance_ = distance;
    callModeChangeHandler();
}

void ProductScrollCoordinator::didScroll(ui::ScrollView& view) {
    Transition transition;
    if (lockupDistance_) {
        // Zero at the top of the list, where the offset is the negative inset: 100 + -100.
        // Reaching the distance exactly already counts as scrolled away.
        double scrolled = view.effectiveContentInset().top + view.contentOffset().y;
        transition = {scrolled < *lockupDistance_ ? lockupVisible : lockupScrolledAway, view.velocity().y};
    }
    // The new state is stored before the handler runs, and a change of velocity alone is not
    // reported.
    if (std::exchange(transitionMode_, transition).mode != transition.mode) callModeChangeHandler();
}

void ProductScrollCoordinator::callModeChangeHandler() const {
    if (modeChangeHandler_) modeChangeHandler_(transitionMode_.mode, transitionMode_.velocity);
}

}  // namespace quellan
