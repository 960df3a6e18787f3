#pragma once

#include "quellan/shell/BaseFlowController.h"

namespace ui {
class NavigationController;
}

namespace quellan {

// Shows pages in one stack: on top of the others, or in their place. What is to be shown elsewhere goes to the columns
// around the stack, if there are any, else up the chain.
class NavigationFlowController : public BaseFlowController {
public:
    NavigationFlowController(ui::NavigationController& navigationController, FlowServices services);

    void show(const FlowDestination& destination, const FlowPresentationHints& hints) override;
    void commit(Ref<ui::ViewController> preview, FlowPresentationContext context,
                bool requiresNavigationController) override;
    Ref<FlowController> nextFlowController() override;

    virtual bool handles(FlowPresentationContext context);
    virtual Ref<FlowController> splitViewFlowController();

private:
    const Weak<ui::NavigationController> navigationController_;
};

}  // namespace quellan
