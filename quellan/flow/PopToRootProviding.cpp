/*
 * Sends a page back to its root, trying PopToRootProviding before NavigationController, so that a
 * page which is both uses its own method.
 */
#include "quellan/flow/PopToRootProviding.h"

#include "platform/controllers/NavigationController.h"

namespace quellan {

void popToRoot(ui::ViewController& page, bool animated) {
    if (auto* provider = dynamic_cast<PopToRootProviding*>(&page)) {
        provider->popToRoot(animated);
    } else if (auto* stack = dynamic_cast<ui::NavigationController*>(&page)) {
        stack->popToRoot(animated);
    }
}

}  // namespace quellan
