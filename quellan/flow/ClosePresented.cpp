/*
 * Closes presented pages without losing input: it looks for a form with unsent input, waits until
 * that is closed and then starts over, until no such form is left and the rest can be dismissed.
 */
#include "quellan/flow/ClosePresented.h"

#include "platform/controllers/InputPage.h"
#include "platform/controllers/ViewController.h"

namespace quellan {

// Searches the page, its children and the pages presented over them. Returns null if there is no unsent input.
static ui::ViewController* pageWithUnsentInput(ui::ViewController& page) {
    auto* form = dynamic_cast<ui::InputPage*>(&page);
    if (form && form->hasUnsentInput()) return &page;
    for (const auto& child : page.children()) {
        if (auto* inside = pageWithUnsentInput(*child)) return inside;
    }
    // Only a page without a parent follows its presented page, so the search goes on from the
    // container and not from its children.
    ui::ViewController* presented = page.parent() ? nullptr : page.presentedViewController();
    return presented ? pageWithUnsentInput(*presented) : nullptr;
}

void dismissPresented(ui::ViewController& page, std::function<void()> completion) {
    ui::ViewController* presented = page.presentedViewController();
    if (!presented) return completion();
    ui::ViewController* form = pageWithUnsentInput(*presented);
    if (!form) return page.dismiss(true, std::move(completion));
    // Searches again after closing, as there may be another form. If the page itself is gone by
    // then, `completion` isn't called.
    form->whenClosed([weakPage = ui::Weak<ui::ViewController>(page), completion = std::move(completion)] {
        if (auto page = weakPage.lock()) dismissPresented(*page, completion);
    });
}

}  // namespace quellan
