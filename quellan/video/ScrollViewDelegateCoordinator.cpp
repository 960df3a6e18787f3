/*
 * Passes the events of one scroll view on to a list of coordinators, in the order in which they
 * were added. The delegate methods go through callAll(), which works on a copy of the list.
 */
#include "quellan/video/ScrollViewDelegateCoordinator.h"

#include <algorithm>

namespace quellan {

void ScrollViewDelegateCoordinator::addScrollCoordinator(const Ref<ScrollCoordinatorProtocol>& coordinator) {
    // A second entry would make a coordinator receive each event twice.
    if (coordinator && std::ranges::count(coordinators_, coordinator) == 0) coordinators_.push_back(coordinator);
}

void ScrollViewDelegateCoordinator::removeScrollCoordinator(const Ref<ScrollCoordinatorProtocol>& coordinator) {
    std::erase(coordinators_, coordinator);
}

template <class Call>
void ScrollViewDelegateCoordinator::callAll(const Call& call) const {
    // The copied references also keep a coordinator alive if it removes itself during its own
    // call.
    auto coordinators = coordinators_;  // a copy, since a call may add or remove coordinators
    for (const auto& coordinator : coordinators) call(*coordinator);
}

void ScrollViewDelegateCoordinator::didScroll(ui::ScrollView& view) {
    callAll([&](ScrollCoordinatorProtocol& each) { each.didScroll(view); });
}

void ScrollViewDelegateCoordinator::willEndDragging(ui::ScrollView& view, ui::Point velocity, ui::Point& target) {
    // They share one `target`, so a later coordinator sees, and can override, an earlier one's
    // change.
    callAll([&](ScrollCoordinatorProtocol& each) { each.willEndDragging(view, velocity, target); });
}

void ScrollViewDelegateCoordinator::didEndDragging(ui::ScrollView& view, bool) {
    callAll([&](ScrollCoordinatorProtocol& each) { each.didEndDragging(view); });
}

void ScrollViewDelegateCoordinator::willBeginDecelerating(ui::ScrollView& view) {
    callAll([&](ScrollCoordinatorProtocol& each) { each.willDecelerate(view); });
}

void ScrollViewDelegateCoordinator::didEndDecelerating(ui::ScrollView& view) {
    callAll([&](ScrollCoordinatorProtocol& each) { each.didDecelerate(view); });
}

}  // namespace quellan
