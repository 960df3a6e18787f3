#include "quellan/flow/ClosePresented.h"

#include "platform/controllers/InputPage.h"
#include "platform/controllers/ViewController.h"

namespace quellan {

// The page itself, one inside it, or one over it.
static ui::ViewController* pageWithUnsentInput(ui::ViewController& page) {
    auto* form = dynamic_cast<ui::InputPage*>(&page);
    if (form && form->holdsUnsentInput()) return &page;
    for (const auto& child : page.children()) {
        if (auto* inside = pageWithUnsentInput(*child)) return inside;
    }
    ui::ViewController* over = page.parent() ? nullptr : page.presentedViewController();
    return over ? pageWithUnsentInput(*over) : nullptr;
}

void closePresented(ui::ViewController& page, std::function<void()> goOn) {
    ui::ViewController* presented = page.presentedViewController();
    if (!presented) return goOn();
    ui::ViewController* form = pageWithUnsentInput(*presented);
    if (!form) return page.dismiss(true, std::move(goOn));
    form->whenGone([page = ui::Weak<ui::ViewController>(page), goOn = std::move(goOn)] {
        if (auto open = page.lock()) closePresented(*open, goOn);
    });
}

}  // namespace quellan
