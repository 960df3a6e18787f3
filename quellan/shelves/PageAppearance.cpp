#include "quellan/shelves/PageAppearance.h"

#include "platform/base/Date.h"

namespace quellan {

using enum MetricsEvent::PageLifecycleInvocationPoint;

void PageAppearance::begin() {
    isOnScreen_ = true;
    presenter_->sendEvents(appear);
    presenter_->pendingPageRender()->setAppearTime(ui::Date::now().secondsSince1970);
}

void PageAppearance::loadingDidEnd() {
    if (isOnScreen_) presenter_->sendEvents(appear);
}

void PageAppearance::end() {
    isOnScreen_ = false;
    presenter_->sendEvents(disappear);
    presenter_->pendingPageRender()->setDisappearTime(ui::Date::now().secondsSince1970);
}

}  // namespace quellan
