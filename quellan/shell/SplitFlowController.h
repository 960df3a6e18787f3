#pragma once

#include "quellan/shell/BaseFlowController.h"

namespace quellan {

class FlowSplitViewController;

// Chooses the column that shows a page. Details replace those in the second column; where both are folded into one,
// they go on top.
class SplitFlowController : public BaseFlowController {
public:
    // Also gives both columns their flow controllers.
    SplitFlowController(FlowSplitViewController& splitViewController, const FlowServices& services);

    struct Route {
        Ref<FlowController> flowController;
        FlowPresentationContext context;  // to use there
    };
    virtual Route flowController(FlowPresentationContext context);

    void show(const FlowDestination& destination, const FlowPresentationHints& hints) override;
    void commit(Ref<ui::ViewController> preview, FlowPresentationContext context,
                bool requiresNavigationController) override;

private:
    const Weak<FlowSplitViewController> splitViewController_;
};

}  // namespace quellan
