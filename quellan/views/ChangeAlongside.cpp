/*
 * Ties changes to a page's running transition, or runs them at once and reports "not cancelled",
 * and derives animation times from scrolling speed.
 */
#include "quellan/views/ChangeAlongside.h"

#include <algorithm>
#include <cmath>

namespace quellan {

void changeAlongside(const ui::ViewController& page, std::function<void()> change,
                     std::function<void(bool)> completion) {
    if (auto* coordinator = page.transitionCoordinator())
        return coordinator->animateAlongside(std::move(change), std::move(completion));
    change();
    if (completion) completion(false);
}

// The sign is ignored and speeds above 5 count as 5: 2.5 gives 0.125 s, -8 gives 0.05 s.
double appearanceChangeDuration(double velocity) {
    constexpr double slowest = 0.2, fastest = 0.05, highestVelocity = 5;
    return std::lerp(slowest, fastest, std::min(std::abs(velocity), highestVelocity) / highestVelocity);
}

}  // namespace quellan
