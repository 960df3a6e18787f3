/*
 * Presents pages modally over the root view controller. If something is already presented, show()
 * and commit() may have to dismiss it first; they then call themselves again from the completion,
 * so that the second pass decides on the state after the dismissal. change() has no tabs to switch
 * and runs the actions on the root itself. The root is held weakly and locked on entry, and
 * without it these calls do nothing.
 */
#include "quellan/shell/RootFlowController.h"

#include "kit/actions/Action.h"
#include "kit/base/VLKStorefrontChangeCoordinator.h"
#include "kit/providers/SearchAdsDataProvider.h"
#include "quellan/flow/ClosePresented.h"
#include "quellan/flow/DoneItem.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/shell/FlowActionRunner.h"
#include "quellan/shell/FlowNavigationController.h"
#include "quellan/shelves/LoadingPageViewController.h"

namespace quellan {

namespace {

// The container is presented in place of the page, so it needs the page's popover anchor. Nothing
// is copied unless both have a popover controller.
void copyAnchor(ui::ViewController& from, ui::ViewController& to) {
    auto *source = from.popoverPresentationController(), *target = to.popoverPresentationController();
    if (!source || !target) return;
    target->setBarButtonItem(source->barButtonItem());
    target->setSourceView(source->sourceView());
    target->setSourceRect(source->sourceRect());
    target->setPermittedArrowDirections(source->permittedArrowDirections());
}

// Follows the chain to its end: if a sheet presents a dialog, the result for the sheet is the
// dialog. A page that presents nothing is its own result.
ui::ViewController& topmostPresented(ui::ViewController& presented) {
    ui::ViewController* next = presented.presentedViewController();
    return next ? topmostPresented(*next) : presented;
}

// In other contexts the page keeps the style it has, which for a wrapped page is the one that
// wrapped() copied.
void setSheetStyle(ui::ViewController& page, FlowPresentationContext context) {
    if (context == FlowPresentationContext::presentFormSheet) {
        page.setModalPresentationStyle(ui::ModalPresentationStyle::formSheet);
    } else if (context == FlowPresentationContext::presentPageSheet) {
        page.setModalPresentationStyle(ui::ModalPresentationStyle::pageSheet);
    }
}

}  // namespace

Ref<RootFlowController> RootFlowController::shared() { return ui::as<RootFlowController>(rootFlowController()); }
void RootFlowController::setShared(Ref<RootFlowController> controller) { setRootFlowController(std::move(controller)); }

// The base class is initialised first and gets a copy of the weak pointer, so that the member can
// take the original by move. The handler captures this without owning it and must not outlive the
// controller. Its subscription is the last member and is therefore destroyed first.
RootFlowController::RootFlowController(Weak<ui::ViewController> rootViewController, FlowServices services,
                                       Ref<SearchAdsDataProviderProtocol> advertisingDataProvider)
    : BaseFlowController(rootViewController, std::move(services)),
      rootViewController_(std::move(rootViewController)),
      advertisingDataProvider_(std::move(advertisingDataProvider)),
      storefrontChangeObserver_(
          VLKStorefrontChangeCoordinator::shared().registerCleanupHandler([this] { dismissForStorefrontChange(); })) {}

// Without a given provider each call makes a new default one, so callers must not expect the same
// object twice.
Ref<SearchAdsDataProviderProtocol> RootFlowController::advertisingDataProvider() {
    if (advertisingDataProvider_) return advertisingDataProvider_;
    return make<SearchResultsDefaultSearchAdsDataProvider>();
}

// A presented page shows the destination itself if its reuse() returns true, else it is dismissed first. Only a page
// that the destination contains, such as a dialog, is presented on top of it.
void RootFlowController::show(const FlowDestination& destination, const FlowPresentationHints& hints) {
    auto root = rootViewController_.lock();
    if (!root) return;
    Ref<ui::ViewController> presenter = root;
    if (Ref<ui::ViewController> presented = root->presentedViewController()) {
        auto* reusable = dynamic_cast<ReusableFlowViewController*>(presented.get());
        // Passes the presented page and not the root, so that the page which has just taken the
        // destination stays and only what lies above it is closed.
        if (reusable && reusable->reuse(destination)) return dismissPresented(*presented, [] {});
        if (!std::holds_alternative<FlowDestination::ViewController>(destination.value)) {
            // The closure owns the controller and copies of both arguments, because the references
            // may be invalid by the time the dismissal ends.
            return dismissPresented(
                *root, [self = Ref<RootFlowController>(this), destination, hints] { self->show(destination, hints); });
        }
        // The root already presents a page, so the new one has to go on the last page of the
        // chain.
        presenter = topmostPresented(*presented);
    }

    auto page = viewController(destination);
    if (!destination.isPresentedUnwrapped()) {
        // The sheet style is set after wrapping, since wrapped() gives the container the page's
        // own style and would overwrite it. A destination that is presented unwrapped ignores the
        // context.
        page = wrapped(std::move(page));
        setSheetStyle(*page, hints.context);
    }
    presenter->present(std::move(page), hints.animate != FlowAnimationBehavior::never);
}

void RootFlowController::commit(Ref<ui::ViewController> preview, FlowPresentationContext context,
                                bool requiresNavigationController) {
    auto root = rootViewController_.lock();
    if (!root) return;
    if (root->presentedViewController()) {
        // Unlike show(), this never offers the presented page for reuse. The captured Ref keeps
        // the preview alive until the dismissal ends.
        return dismissPresented(*root,
                                [self = Ref<RootFlowController>(this), preview, context, requiresNavigationController] {
                                    self->commit(preview, context, requiresNavigationController);
                                });
    }
    root->present(requiresNavigationController ? wrapped(std::move(preview)) : std::move(preview), false);
}

// Puts a page into a navigation controller with a Done button.
Ref<ui::ViewController> RootFlowController::wrapped(Ref<ui::ViewController> page) {
    auto container = makeNavigationContainer(services());
    addDoneItem(*page, *container);
    container->setModalPresentationStyle(page->modalPresentationStyle());
    copyAnchor(*page, *container);
    // Must come last: page is moved from here, and the steps above still read its style and
    // anchor.
    container->setViewControllers({std::move(page)});
    return container;
}

void RootFlowController::change(NavigationTab tab, const std::vector<Ref<Action>>& actions) {
    auto root = rootViewController_.lock();
    if (!root) return;
    auto runner = make<FlowActionRunner>(*root);
    auto* stack = dynamic_cast<FlowNavigationController*>(root.get());
    // The loading page goes before the actions run, so that a page they push does not end up on
    // top of it.
    if (stack && dynamic_cast<LoadingPageViewController*>(stack->topViewController())) stack->pop(false);
    // Loops over a copy, so the iteration stays valid if an action changes the caller's list.
    for (const auto& action : std::vector(actions)) runner->perform(action, nullptr, ActionRunner::Origin::followUp);
}

// Presented pages belong to the store of the previous country.
void RootFlowController::dismissForStorefrontChange() {
    auto root = rootViewController_.lock();
    Ref<ui::ViewController> presented = root ? root->presentedViewController() : nullptr;
    // A page that was presented by another controller than the root is left alone.
    if (presented && presented->presentingViewController() == root.get()) presented->dismissAnimated(false);
}

}  // namespace quellan
