#include "quellan/video/ScrollViewDelegateCoordinator.h"

#include <algorithm>

namespace quellan {

void ScrollViewDelegateCoordinator::addScrollCoordinator(const Ref<ScrollCoordinatorProtocol>& coordinator) {
    if (!coordinator || std::ranges::count(*coordinators_, coordinator) > 0) return;
    auto changed = std::make_shared<Coordinators>(*coordinators_);
    changed->push_back(coordinator);
    coordinators_ = std::move(changed);
}

void ScrollViewDelegateCoordinator::removeScrollCoordinator(const Ref<ScrollCoordinatorProtocol>& coordinator) {
    if (std::ranges::count(*coordinators_, coordinator) == 0) return;
    auto changed = std::make_shared<Coordinators>(*coordinators_);
    std::erase(*changed, coordinator);
    coordinators_ = std::move(changed);
}

template <class Call>
void ScrollViewDelegateCoordinator::tellAll(const Call& call) const {
    auto coordinators = coordinators_;
    for (const auto& coordinator : *coordinators) call(*coordinator);
}

void ScrollViewDelegateCoordinator::didScroll(ui::ScrollView& view) {
    tellAll([&](ScrollCoordinatorProtocol& each) { each.didScroll(view); });
}

void ScrollViewDelegateCoordinator::willEndDragging(ui::ScrollView& view, ui::Point velocity, ui::Point& target) {
    tellAll([&](ScrollCoordinatorProtocol& each) { each.willEndDragging(view, velocity, target); });
}

void ScrollViewDelegateCoordinator::didEndDragging(ui::ScrollView& view, bool) {
    tellAll([&](ScrollCoordinatorProtocol& each) { each.didEndDragging(view); });
}

void ScrollViewDelegateCoordinator::willBeginDecelerating(ui::ScrollView& view) {
    tellAll([&](ScrollCoordinatorProtocol& each) { each.willDecelerate(view); });
}

void ScrollViewDelegateCoordinator::didEndDecelerating(ui::ScrollView& view) {
    tellAll([&](ScrollCoordinatorProtocol& each) { each.didDecelerate(view); });
}

}  // namespace quellan
