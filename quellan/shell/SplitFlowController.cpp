/*
 * Routes pages to one of the two columns of a split view, or past it to the next flow controller.
 * The constructor gives each column its own NavigationFlowController. flowController() maps a
 * context to a controller and to the context to hand on, and show() and commit() both rely on it,
 * so an override changes the routing of both. A route without a controller drops the request.
 */
#include "quellan/shell/SplitFlowController.h"

#include "quellan/flow/FlowDestination.h"
#include "quellan/shell/FlowNavigationController.h"
#include "quellan/shell/FlowSplitViewController.h"
#include "quellan/shell/NavigationFlowController.h"

namespace quellan {

using Context = FlowPresentationContext;

SplitFlowController::SplitFlowController(FlowSplitViewController& splitViewController, const FlowServices& services)
    : BaseFlowController(splitViewController, services), splitViewController_(splitViewController) {
    for (auto* column :
         {&splitViewController.primaryNavigationController(), &splitViewController.secondaryNavigationController()}) {
        column->setFlowController(make<NavigationFlowController>(*column, services));
    }
}

SplitFlowController::Route SplitFlowController::flowController(Context context) {
    auto split = splitViewController_.lock();
    if (!split) return {nullptr, context};
    auto primary = split->primaryNavigationController().flowController();
    auto secondary = split->secondaryNavigationController().flowController();
    bool isCollapsed = split->isCollapsed();
    switch (context) {
        case Context::automatic:
        case Context::showDetail:
            // With showDetail, two visible columns give a replace in the second one, while a
            // collapsed view gives a push in the first, which keeps the list below the detail.
            return isCollapsed ? Route{primary, Context::push} : Route{secondary, Context::replace};
        case Context::push:
            return {primary, Context::push};
        case Context::replace:
            return {isCollapsed ? primary : secondary, Context::replace};
        case Context::presentModal:
        case Context::reuseTab:
            // The columns have no tabs to reuse, so reuseTab is handed on as a plain modal
            // presentation.
            return {nextFlowController(), Context::presentModal};
        case Context::presentFormSheet:
        case Context::presentPageSheet:
            return {nextFlowController(), context};
    }
    return {nullptr, context};
}

void SplitFlowController::show(const FlowDestination& destination, const FlowPresentationHints& hints) {
    Route route = flowController(hints.contextFor(destination));
    // The hints carry the routed context instead of the original one, so that the receiver does
    // not choose differently.
    if (route.flowController) route.flowController->show(destination, {route.context, hints.animate});
}

void SplitFlowController::commit(Ref<ui::ViewController> preview, Context context, bool requiresNavigationController) {
    Route route = flowController(context);
    if (!route.flowController) return;
    route.flowController->commit(std::move(preview), route.context, requiresNavigationController);
}

}  // namespace quellan
