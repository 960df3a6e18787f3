/*
 * Keeps the state of a button in a bar and calls changed() when its title or enabled state gets a
 * different value, so that observers can update. perform() runs the action.
 */
#include "platform/controls/BarButtonItem.h"

#include "platform/base/Bundle.h"

namespace ui {

namespace {

std::optional<std::string> titleOf(BarButtonItem::Kind kind) {
    switch (kind) {
        case BarButtonItem::Kind::plain:
            break;
        case BarButtonItem::Kind::done:
            return Bundle::main().text("ACTION_DONE");
        case BarButtonItem::Kind::cancel:
            return Bundle::main().text("ACTION_CANCEL");
    }
    // Only `plain` gets here: it has no default title, so title_ stays empty.
    return {};
}

}  // namespace

BarButtonItem::BarButtonItem(std::string title, Action action) : title_(std::move(title)), action_(std::move(action)) {}

BarButtonItem::BarButtonItem(Kind kind, Action action)
    : kind_(kind), title_(titleOf(kind)), action_(std::move(action)) {}

BarButtonItem::BarButtonItem(Ref<View> customView) : customView_(std::move(customView)) {}

void BarButtonItem::setTitle(std::optional<std::string> title) {
    // An equal title must not reach changed(), which would run each observer for nothing.
    if (title == title_) return;
    title_ = std::move(title);
    changed();
}

void BarButtonItem::setEnabled(bool enabled) {
    if (enabled == isEnabled_) return;
    isEnabled_ = enabled;
    changed();
}

void BarButtonItem::perform() {
    if (!isEnabled_ || !action_) return;
    Ref<BarButtonItem> self = this;  // the action may remove the item from its bar
    action_(*this);
}

}  // namespace ui
