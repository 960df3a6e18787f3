#pragma once

#include "platform/controllers/NavigationController.h"
#include "quellan/flow/CollapsingExpandingNotifiable.h"
#include "quellan/flow/FlowController.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

// A navigation controller that provides a flow controller and an action runner to its pages.
class FlowNavigationController : public MeasuredPage<ui::NavigationController>,
                                 public virtual FlowControllerProvider,
                                 public virtual ReusableFlowViewController,
                                 public virtual CollapsingExpandingNotifiable {
public:
    FlowNavigationController();

    Ref<FlowController> flowController() override { return flowController_; }
    void setFlowController(Ref<FlowController> controller) { flowController_ = std::move(controller); }
    Ref<ActionRunner> actionRunner() override { return actionRunner_; }

    bool reuse(const FlowDestination& destination) override;  // asks the first page, and pops to it on success

    // Forwarded to all pages, starting with the first.
    void didExpand(ui::SplitViewController& split) override;
    void didCollapse(ui::SplitViewController& split) override;

    void viewDidLoad() override;
    void viewWillLayoutSubviews() override;

private:
    void notifyPages(ui::SplitViewController& split,
                     void (CollapsingExpandingNotifiable::*news)(ui::SplitViewController&));

    Ref<FlowController> flowController_;
    const Ref<ActionRunner> actionRunner_;
};

}  // namespace quellan
