#pragma once

#include "quellan/shell/BaseFlowController.h"

namespace ui {
class NavigationController;
}

namespace quellan {

// Pushes pages onto a navigation controller, or replaces its pages. Forwards all other requests to the split view
// controller around it, or else up the responder chain.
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
