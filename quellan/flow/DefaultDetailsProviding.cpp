/*
 * Lets a split view put its default page in place of one that has become empty, provided that both
 * columns are shown.
 */
#include "quellan/flow/DefaultDetailsProviding.h"

#include "platform/controllers/NavigationController.h"
#include "platform/controllers/SplitViewController.h"

namespace quellan {

bool replaceByDefaultDetails(ui::ViewController& page) {
    ui::SplitViewController* split = page.splitViewController();
    auto* provider = dynamic_cast<DefaultDetailsProviding*>(split);
    ui::NavigationController* stack = page.navigationController();
    // The first check also covers a missing split view, since a cast of null gives null; it must
    // precede the uses of `split`.
    if (!provider || split->isCollapsed() || split->viewControllers().back() != stack) return false;
    if (stack->topViewController() != &page) return false;
    provider->showDefaultDetails();
    return true;
}

}  // namespace quellan
