/*
 * Turns requests to show a page into changes of one navigation controller's stack. show() and
 * commit() first ask handles() whether the presentation context belongs to this stack, and
 * otherwise leave the request to the base class. nextFlowController() then names the split view's
 * flow controller as the next one to ask, if there is one. The stack is held weakly, so once it is
 * gone, all requests go to the base class.
 */
#include "quellan/shell/NavigationFlowController.h"

#include "platform/controllers/NavigationController.h"
#include "platform/controllers/SplitViewController.h"
#include "quellan/flow/DoneItem.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/shelves/LoadingPageViewController.h"

namespace quellan {

using Context = FlowPresentationContext;

namespace {

// A running transition rules out animation even for "always". Without an explicit wish, only a
// page pushed onto others is animated, not the first page of an empty stack and not a replacement.
bool isAnimated(const ui::NavigationController& stack, Context context, FlowAnimationBehavior behavior) {
    if (behavior == FlowAnimationBehavior::never || stack.transitionCoordinator()) return false;
    if (behavior == FlowAnimationBehavior::always) return true;
    return !stack.viewControllers().empty() && context != Context::replace;
}

void replacePages(ui::NavigationController& stack, Ref<ui::ViewController> page, bool animated) {
    // The new page takes over the tab bar item of the top page, but the done item of the bottom
    // one. Everything here reads the old stack, so it must come before setViewControllers().
    if (auto* top = stack.topViewController()) {
        page->setTabBarItem(top->tabBarItem());
        transferDoneItem(*stack.viewControllers().front(), *page, stack);
    }
    if (auto loading = ui::as<LoadingPageViewController>(page)) loading->setReplacedPages(stack.viewControllers());
    stack.setViewControllers({std::move(page)}, animated);
}

}  // namespace

NavigationFlowController::NavigationFlowController(ui::NavigationController& navigationController,
                                                   FlowServices services)
    : BaseFlowController(navigationController, std::move(services)), navigationController_(navigationController) {}

void NavigationFlowController::show(const FlowDestination& destination, const FlowPresentationHints& hints) {
    Context context = hints.contextFor(destination);
    auto stack = navigationController_.lock();
    if (!stack || !handles(context)) return BaseFlowController::show(destination, hints);

    auto page = viewController(destination);
    // Must be determined before the stack changes, as it depends on whether the stack is empty.
    bool animated = isAnimated(*stack, context, hints.animate);
    context == Context::replace ? replacePages(*stack, std::move(page), animated)
                                : stack->push(std::move(page), animated);
}

void NavigationFlowController::commit(Ref<ui::ViewController> preview, Context context,
                                      bool requiresNavigationController) {
    auto stack = navigationController_.lock();
    if (!stack || !handles(context)) {
        // requiresNavigationController matters only here, as a page pushed below is in a
        // navigation controller anyway.
        return BaseFlowController::commit(std::move(preview), context, requiresNavigationController);
    }
    stack->push(std::move(preview), false);
}

bool NavigationFlowController::handles(Context context) {
    // Inside a split view, details belong in its other column. Without one, they are pushed onto
    // this stack like any other page.
    if (context == Context::showDetail) return !splitViewFlowController();
    return context == Context::push || context == Context::replace;
}

Ref<FlowController> NavigationFlowController::nextFlowController() {
    auto columns = splitViewFlowController();
    return columns ? columns : BaseFlowController::nextFlowController();
}

Ref<FlowController> NavigationFlowController::splitViewFlowController() {
    auto stack = navigationController_.lock();
    // The result is null if the stack is gone, if no split view surrounds it, or if that one
    // provides no flow controller.
    auto* columns = stack ? dynamic_cast<FlowControllerProvider*>(stack->splitViewController()) : nullptr;
    return columns ? columns->flowController() : nullptr;
}

}  // namespace quellan
