#pragma once

#include "platform/controllers/SplitViewController.h"
#include "quellan/shell/FlowController.h"

namespace quellan {

class FlowNavigationController;

// A page that is told when the columns it stands in fold into one, and when they unfold.
class CollapsingExpandingNotifiable {
public:
    virtual ~CollapsingExpandingNotifiable() = default;

    virtual void didExpand(ui::SplitViewController& split) = 0;
    virtual void didCollapse(ui::SplitViewController& split) = 0;
};

// Two stacks of pages side by side.
class FlowSplitViewController : public ui::SplitViewController, public virtual FlowControllerProvider {
public:
    FlowSplitViewController();

    FlowNavigationController& primaryNavigationController() const { return *primaryNavigationController_; }
    FlowNavigationController& secondaryNavigationController() const { return *secondaryNavigationController_; }

    Ref<FlowController> flowController() override { return flowController_; }
    void setFlowController(Ref<FlowController> controller) { flowController_ = std::move(controller); }
    Ref<ActionRunner> actionRunner() override { return actionRunner_; }

private:
    const Ref<FlowNavigationController> primaryNavigationController_, secondaryNavigationController_;
    Ref<FlowController> flowController_;
    const Ref<ActionRunner> actionRunner_;
};

}  // namespace quellan
