#pragma once

#include "platform/controllers/NavigationController.h"
#include "quellan/flow/CollapsingExpandingNotifiable.h"
#include "quellan/flow/FlowController.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

// A stack of pages that finds its pages a flow controller and an action runner.
class FlowNavigationController : public MeasuredPage<ui::NavigationController>,
                                 public virtual FlowControllerProvider,
                                 public virtual ReusableFlowViewController,
                                 public virtual CollapsingExpandingNotifiable {
public:
    FlowNavigationController();

    Ref<FlowController> flowController() override { return flowController_; }
    void setFlowController(Ref<FlowController> controller) { flowController_ = std::move(controller); }
    Ref<ActionRunner> actionRunner() override { return actionRunner_; }

    bool reuse(const FlowDestination& destination) override;  // if its first page does, goes back to that

    // Passed on to its pages, from the first to the top.
    void didExpand(ui::SplitViewController& split) override;
    void didCollapse(ui::SplitViewController& split) override;

    void viewDidLoad() override;
    void viewWillLayoutSubviews() override;

private:
    void tellPages(ui::SplitViewController& split,
                   void (CollapsingExpandingNotifiable::*news)(ui::SplitViewController&));

    Ref<FlowController> flowController_;
    const Ref<ActionRunner> actionRunner_;
};

}  // namespace quellan
