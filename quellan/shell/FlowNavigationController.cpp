/*
 * Sets up a navigation stack whose pages share one action runner, and passes reuse requests and
 * split view changes on to pages that support them. Pages opt in by implementing the interfaces,
 * which are found by casts.
 */
#include "quellan/shell/FlowNavigationController.h"

#include "quellan/shell/FlowActionRunner.h"
#include "quellan/views/VLShadowlessNavigationBar.h"

namespace quellan {

FlowNavigationController::FlowNavigationController()
    : MeasuredPage(make<VLShadowlessNavigationBar>()), actionRunner_(make<FlowActionRunner>(*this)) {}

bool FlowNavigationController::reuse(const FlowDestination& destination) {
    if (viewControllers().empty()) return false;
    auto* page = dynamic_cast<ReusableFlowViewController*>(viewControllers().front().get());
    if (!page || !page->reuse(destination)) return false;
    // Popped only after the first page has accepted, so a refusal leaves the stack as it was.
    popToRoot(isOnScreen());
    return true;
}

void FlowNavigationController::didExpand(ui::SplitViewController& split) {
    notifyPages(split, &CollapsingExpandingNotifiable::didExpand);
}

void FlowNavigationController::didCollapse(ui::SplitViewController& split) {
    notifyPages(split, &CollapsingExpandingNotifiable::didCollapse);
}

void FlowNavigationController::notifyPages(ui::SplitViewController& split,
                                           void (CollapsingExpandingNotifiable::*news)(ui::SplitViewController&)) {
    if (splitViewController() != &split) return;
    // The copy lets a page change the stack while it is being notified, and keeps the pages alive
    // until the loop ends.
    for (const auto& page : std::vector(viewControllers())) {
        if (auto* notifiable = dynamic_cast<CollapsingExpandingNotifiable*>(page.get())) (notifiable->*news)(split);
    }
}

void FlowNavigationController::viewDidLoad() {
    MeasuredPage::viewDidLoad();
    view().setBackgroundColor(ui::Color::white());  // so that pages need no background
    navigationBar().setPrefersLargeTitles(true);
}

void FlowNavigationController::viewWillLayoutSubviews() {
    MeasuredPage::viewWillLayoutSubviews();
    // Set in each layout pass, so that the bar follows the page margins when they change.
    navigationBar().setLayoutMargins(pageMarginInsets());
}

}  // namespace quellan
