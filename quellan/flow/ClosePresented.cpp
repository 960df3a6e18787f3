#include "quellan/flow/ClosePresented.h"

#include "platform/controllers/AlertController.h"

namespace quellan {

void closePresented(ui::ViewController& page, std::function<void()> goOn) {
    ui::ViewController* top = page.presentedViewController();
    if (!top) return goOn();
    while (ui::ViewController* next = top->presentedViewController()) top = next;
    auto* dialog = dynamic_cast<ui::AlertController*>(top);
    if (!dialog) return page.dismiss(true, std::move(goOn));
    dialog->whenGone([page = ui::Weak<ui::ViewController>(page), goOn = std::move(goOn)] {
        if (auto open = page.lock()) closePresented(*open, goOn);
    });
}

}  // namespace quellan
