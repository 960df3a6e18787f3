/*
 * Turns the distance that a list is pulled beyond its resting top into the indicator's opacity and
 * rotation, and starts a refresh at the full distance. follow() does this for the current scroll
 * position and pauses while refreshing. beginRefreshing() reserves room in the list, and
 * endRefreshing() gives it back and resumes following.
 */
#include "platform/lists/RefreshControl.h"

#include <algorithm>
#include <numbers>

#include "platform/controls/ActivityIndicator.h"
#include "platform/lists/ScrollView.h"

namespace ui {

RefreshControl::RefreshControl() : indicator_(make<ActivityIndicator>()) {
    layer().setOpacity(0);
    setUserInteractionEnabled(false);
    // The stopped indicator must stay visible, as it is rotated during the pull.
    indicator_->setHidesWhenStopped(false);
    addSubview(indicator_);
}

Color RefreshControl::color() const { return indicator_->color(); }
void RefreshControl::setColor(Color color) { indicator_->setColor(color); }

void RefreshControl::layoutSubviews() { indicator_->setCenter(bounds().center()); }

void RefreshControl::placeAbove(const ScrollView& list) {
    double top = -list.contentInset().top;
    Rect frame(list.contentOffset().x, top - pullDistance, list.bounds().width, pullDistance);
    // The superview need not be the list, so the frame is converted.
    setFrame(convertRect(frame, &list, superview()));
}

// The indicator rotates with the pull: one full turn until pullDistance, where it begins to spin.
void RefreshControl::follow(ScrollView& list) {
    if (isRefreshing_) return;
    // With a resting top of -50, an offset of -82 gives 32 / 64 = 0.5: half opaque and half a
    // turn.
    double pulled = std::clamp((list.restingTop() - list.contentOffset().y) / pullDistance, 0.0, 1.0);
    setAlpha(pulled);
    indicator_->setTransform(Transform::rotation(pulled * 2 * std::numbers::pi));
    if (pulled == 0) isPulled_ = false;
    if (pulled == 1 && list.isDragging() && !std::exchange(isPulled_, true)) beginRefreshing(list);
}

void RefreshControl::beginRefreshing(ScrollView& list) {
    // Set before the inset changes, so that follow() ignores any scrolling this causes.
    isRefreshing_ = true;
    refreshingList_ = list;
    indicator_->start();
    list.setRefreshingInset(pullDistance);
    sendEvent(ControlEvent::valueChanged);
}

void RefreshControl::endRefreshing() {
    if (!isRefreshing_) return;
    isRefreshing_ = false;
    indicator_->stop();
    if (auto list = refreshingList_.lock()) {
        list->setRefreshingInset(0);
        // isPulled_ is still set if the list has not returned to its top, so this cannot start
        // another refresh.
        follow(*list);
    }
}

}  // namespace ui
