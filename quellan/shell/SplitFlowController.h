#pragma once

#include "quellan/shell/BaseFlowController.h"

namespace quellan {

class FlowSplitViewController;

// Chooses the column for a page. Details replace the pages of the second column or, if the columns are collapsed, are
// pushed onto the first column.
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
