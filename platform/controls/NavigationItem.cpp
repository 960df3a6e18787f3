/*
 * Stores what a page wants to show in the navigation bar and reports changes. The setters go
 * through change(), except for the title, which has observers of its own.
 */
#include "platform/controls/NavigationItem.h"

namespace ui {

namespace {

// Null gives an empty list, so setLeftItem() and setRightItem() with null remove all items of that
// side.
std::vector<Ref<BarButtonItem>> listOf(Ref<BarButtonItem> item) {
    if (!item) return {};
    return {std::move(item)};
}

}  // namespace

template <class Value>
void NavigationItem::change(Value& value, Value replacement) {
    // Equal values end here, so setting the same content again causes no new layout in the bar.
    if (value == replacement) return;
    value = std::move(replacement);
    changed();
}

void NavigationItem::setTitle(std::optional<std::string> title) {
    // Keeps the item alive until the end, since an observer may release the last other reference
    // to it.
    Ref<NavigationItem> self = this;
    // Compared before the move below empties the argument. Title observers run before changed().
    bool isNew = title != title_.get();
    title_.set(std::move(title));
    if (isNew) changed();
}

Subscription NavigationItem::observeTitle(std::function<void(const std::optional<std::string>&)> handler) const {
    return title_.observe(std::move(handler));
}

void NavigationItem::setTitleView(Ref<View> view) { change(titleView_, std::move(view)); }

void NavigationItem::setLeftItems(std::vector<Ref<BarButtonItem>> items) { change(leftItems_, std::move(items)); }

void NavigationItem::setRightItems(std::vector<Ref<BarButtonItem>> items) { change(rightItems_, std::move(items)); }

void NavigationItem::setLeftItem(Ref<BarButtonItem> item) { setLeftItems(listOf(std::move(item))); }

void NavigationItem::setRightItem(Ref<BarButtonItem> item) { setRightItems(listOf(std::move(item))); }

void NavigationItem::setLargeTitleMode(LargeTitleMode mode) { change(largeTitleMode_, mode); }

void NavigationItem::setLargeTitleAccessoryView(Ref<View> view) { change(largeTitleAccessoryView_, std::move(view)); }

void NavigationItem::setAccessoryAlignsToBaseline(bool aligns) { change(accessoryAlignsToBaseline_, aligns); }

void NavigationItem::setLargeTitleMayWrap(bool mayWrap) { change(largeTitleMayWrap_, mayWrap); }

}  // namespace ui
