#pragma once

#include "platform/controllers/TabBarController.h"
#include "quellan/flow/FlowController.h"

namespace quellan {

// Must be implemented by the host's tab-bar controller, unless that is a FlowTabBarController: stores the flow
// controller and the action runner of the tabs, and provides them to all pages.
class FlowTabBarControllerProtocol : public virtual FlowControllerProvider {
public:
    virtual void setFlowController(Ref<FlowController> controller) = 0;
    virtual void setActionRunner(Ref<ActionRunner> runner) = 0;
};

class FlowTabBarController : public ui::TabBarController, public virtual FlowTabBarControllerProtocol {
public:
    Ref<FlowController> flowController() override { return flowController_; }
    void setFlowController(Ref<FlowController> controller) override { flowController_ = std::move(controller); }
    Ref<ActionRunner> actionRunner() override { return actionRunner_; }
    void setActionRunner(Ref<ActionRunner> runner) override { actionRunner_ = std::move(runner); }

private:
    Ref<FlowController> flowController_;
    Ref<ActionRunner> actionRunner_;
};

}  // namespace quellan
