#pragma once

#include <functional>

#include "quellan/Kit.h"

namespace ui {
class ScrollView;
}

namespace quellan {

// Lets the user load a page anew by pulling its list down. The page says when it is done.
void addPullToRefresh(ui::ScrollView& list, Weak<ui::Object> page, std::function<void()> refresh);
void endRefreshing(ui::ScrollView* list);  // none, or not refreshing: nothing happens

}  // namespace quellan
