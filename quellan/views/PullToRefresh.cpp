/*
 * Attaches a refresh control to a list and later ends its refreshing; the list is the only handle
 * needed, as endRefreshing() gets the control back from it.
 */
#include "quellan/views/PullToRefresh.h"

#include "platform/lists/RefreshControl.h"
#include "platform/lists/ScrollView.h"

namespace quellan {

void addPullToRefresh(ui::ScrollView& list, Weak<ui::Object> page, std::function<void()> refresh) {
    auto control = make<ui::RefreshControl>();
    control->addTarget(std::move(page), ui::ControlEvent::valueChanged,
                       [refresh = std::move(refresh)](ui::Control&) { refresh(); });
    list.setRefreshControl(control);
}

void endRefreshing(ui::ScrollView* list) {
    if (auto control = list ? list->refreshControl() : nullptr) control->endRefreshing();
}

}  // namespace quellan
