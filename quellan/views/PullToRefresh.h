#pragma once

#include <functional>

#include "quellan/Kit.h"

namespace ui {
class ScrollView;
}

namespace quellan {

// Calls `refresh` when the user pulls down the list. Call endRefreshing() when the page has loaded.
void addPullToRefresh(ui::ScrollView& list, Weak<ui::Object> page, std::function<void()> refresh);
void endRefreshing(ui::ScrollView* list);  // no-op if null or not refreshing

}  // namespace quellan
