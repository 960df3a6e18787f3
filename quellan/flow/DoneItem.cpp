/*
 * Manages the Done button of a presented stack by finding it among the page's bar buttons by its
 * kind, so no separate state has to be kept. The other functions build on doneItem(), which keeps
 * them from adding a second button.
 */
#include "quellan/flow/DoneItem.h"

#include <algorithm>

#include "platform/controllers/NavigationController.h"

namespace quellan {

Ref<ui::BarButtonItem> doneItem(ui::ViewController& page) {
    const ui::NavigationItem& item = page.navigationItem();
    for (const auto* items : {&item.leftItems(), &item.rightItems()}) {
        auto done = std::ranges::find(*items, ui::BarButtonItem::Kind::done, &ui::BarButtonItem::kind);
        if (done != items->end()) return *done;
    }
    return nullptr;
}

void addDoneItem(ui::ViewController& page, ui::ViewController& presented) {
    if (doneItem(page)) return;
    // The reference is weak because `presented` may own the page and thus this button: a strong
    // one would form a cycle.
    auto close = [weakPage = Weak<ui::ViewController>(presented)](ui::BarButtonItem&) {
        if (auto page = weakPage.lock()) page->dismissAnimated(true);
    };
    auto items = page.navigationItem().rightItems();
    items.push_back(make<ui::BarButtonItem>(ui::BarButtonItem::Kind::done, close));
    page.navigationItem().setRightItems(std::move(items));
}

void setRightItems(ui::ViewController& page, std::vector<Ref<ui::BarButtonItem>> items) {
    const auto& former = page.navigationItem().rightItems();
    // Only a Done button on the right is carried over; one on the left isn't touched by the
    // replacement. Example: if [Edit, Done] is replaced by [Share], the result is [Share, Done].
    if (auto done = doneItem(page); std::ranges::count(former, done) > 0) items.push_back(done);
    page.navigationItem().setRightItems(std::move(items));
}

void setDoneItemHidden(ui::ViewController& page, bool isEdited) {
    ui::NavigationController* stack = page.navigationController();
    // Pages further up in the stack, and stacks that aren't presented, are left alone.
    if (!stack || !stack->presentingViewController() || stack->viewControllers().front() != &page) return;
    // After editing, a new button is made, since the former one was removed and not kept.
    if (!isEdited) return addDoneItem(page, *stack);
    auto items = page.navigationItem().rightItems();
    std::erase(items, doneItem(page));
    page.navigationItem().setRightItems(std::move(items));
}

void transferDoneItem(ui::ViewController& former, ui::ViewController& page, ui::ViewController& stack) {
    // A stack that isn't presented has nothing to dismiss, so its new first page gets no button.
    if (stack.presentingViewController() && doneItem(former)) addDoneItem(page, stack);
}

}  // namespace quellan
