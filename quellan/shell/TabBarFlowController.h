#pragma once

#include "quellan/shell/BaseFlowController.h"

namespace ui {
class TabBarController;
}

namespace quellan {

class FlowNavigationController;
class TabChangeDelegate;

// Selects the tab for a page, and changes tabs for actions that continue in another one.
class TabBarFlowController : public BaseFlowController {
public:
    // loadingNavigationController: shown by change(NavigationTab::transient, …), unless a tab of the host has this tag.
    TabBarFlowController(ui::TabBarController& tabBarController,
                         Ref<FlowNavigationController> loadingNavigationController, FlowServices services);

    void show(const FlowDestination& destination, const FlowPresentationHints& hints) override;
    void change(NavigationTab tab, const std::vector<Ref<Action>>& actions) override;

private:
    void showInTab(const FlowDestination& destination, bool animated);
    void changeTab(NavigationTab tab, const std::vector<Ref<Action>>& actions);

    const Weak<ui::TabBarController> tabBarController_;
    const Ref<FlowNavigationController> loadingNavigationController_;
    const Ref<TabChangeDelegate> tabChangeDelegate_;
};

}  // namespace quellan
