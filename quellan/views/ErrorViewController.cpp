#include "quellan/views/ErrorViewController.h"

#include "platform/controllers/TabBarController.h"

namespace quellan {

void ErrorViewController::loadView() { setView(make<ErrorShieldView>()); }

void ErrorViewController::viewDidDisappear(bool animated) {
    ViewController::viewDidDisappear(animated);
    ui::TabBarController* tabs = tabBarController();
    bool isTabChosen = !tabs || tabs->selectedIndex() != ui::TabBarController::transientIndex;
    if (previouslySelectedTab_ && !isTabChosen) tabs->setSelectedIndex(*previouslySelectedTab_);
}

}  // namespace quellan
