/*
 * A split view that owns its two navigation controllers for its whole life. They are created
 * without flow controllers of their own, so a search from their pages goes on up to the one set
 * here.
 */
#pragma once

#include "platform/controllers/SplitViewController.h"
#include "quellan/flow/FlowController.h"

namespace quellan {

class FlowNavigationController;

// Two navigation controllers side by side, with a flow controller and an action runner for both.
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
    // Null until setFlowController() is called; until then searches pass over this container.
    Ref<FlowController> flowController_;
    const Ref<ActionRunner> actionRunner_;
};

}  // namespace quellan
