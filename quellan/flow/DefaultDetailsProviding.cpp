#include "quellan/flow/DefaultDetailsProviding.h"

#include "platform/controllers/NavigationController.h"
#include "platform/controllers/SplitViewController.h"

namespace quellan {

bool giveWayToDefaultDetails(ui::ViewController& page) {
    ui::SplitViewController* columns = page.splitViewController();
    auto* details = dynamic_cast<DefaultDetailsProviding*>(columns);
    ui::NavigationController* stack = page.navigationController();
    if (!details || columns->isCollapsed() || columns->viewControllers().back() != stack) return false;
    if (stack->topViewController() != &page) return false;
    details->showDefaultDetails();
    return true;
}

}  // namespace quellan
