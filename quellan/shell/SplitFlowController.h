#pragma once

#include "quellan/shell/BaseFlowController.h"

namespace quellan {

class FlowSplitViewController;

// Chooses the column for a page. With two columns, details replace the pages of the second one; if the columns are
// collapsed, they are pushed.
class SplitFlowController : public BaseFlowController {
public:
    // Also sets the flow controllers of both columns.
    SplitFlowController(FlowSplitViewController& splitViewController, const FlowServices& services);

    struct Route {
        Ref<FlowController> flowController;
        FlowPresentationContext context;  // to pass to flowController
    };
    virtual Route flowController(FlowPresentationContext context);

    void show(const FlowDestination& destination, const FlowPresentationHints& hints) override;
    void commit(Ref<ui::ViewController> preview, FlowPresentationContext context,
                bool requiresNavigationController) override;

private:
    const Weak<FlowSplitViewController> splitViewController_;
};

}  // namespace quellan
