/*
 * Forwards the navigation requests of a page without a container to the flow controller above it.
 * All four requests find that controller through parentFlowController(); when there is none, tab
 * changes and commits are not passed on.
 */
#include "quellan/shell/DismissingFlowController.h"

#include "kit/base/VLKLog.h"
#include "platform/controllers/ViewController.h"
#include "quellan/flow/FlowDestination.h"

namespace quellan {

DismissingFlowController::DismissingFlowController(Ref<LibraryDataProviderProtocol> libraryDataProvider,
                                                   Ref<EpisodeControllerProtocol> episodeController,
                                                   Weak<ui::ViewController> viewController)
    : libraryDataProvider_(std::move(libraryDataProvider)),
      episodeController_(std::move(episodeController)),
      viewController_(std::move(viewController)) {}

// The search starts at the page's next responder, which leaves the page itself out. The result is
// null once the page is gone or while it has no next responder.
Ref<FlowController> DismissingFlowController::parentFlowController() const {
    auto page = viewController_.lock();
    ui::Responder* next = page ? page->nextResponder() : nullptr;
    return next ? nearestFlowController(*next) : nullptr;
}

Ref<ui::ViewController> DismissingFlowController::viewController(const FlowDestination& destination) {
    if (auto parent = parentFlowController()) return parent->viewController(destination);
    VLKLog("DismissingFlowController asked for view controller without parent flow controller, this is undefined",
           LogType::fault);
    // Callers get an empty page instead of null.
    return make<ui::ViewController>();
}

void DismissingFlowController::show(const FlowDestination& destination, const FlowPresentationHints& hints) {
    auto page = viewController_.lock();
    if (!page) return;
    // The parent is looked up before the dismissal starts, since the page may leave the responder
    // chain with it. The closure holds copies because it can run after show() has returned.
    page->dismiss(true, [parent = parentFlowController(), destination, hints] {
        if (parent) parent->show(destination, hints);
    });
}

void DismissingFlowController::change(NavigationTab tab, const std::vector<Ref<Action>>& actions) {
    if (auto parent = parentFlowController()) parent->change(tab, actions);
}

void DismissingFlowController::commit(Ref<ui::ViewController> preview, FlowPresentationContext context,
                                      bool requiresNavigationController) {
    // Dismissed first, so that the parent can present the page anew.
    preview->dismissAnimated(false);
    if (auto parent = parentFlowController()) {
        parent->commit(std::move(preview), context, requiresNavigationController);
    }
}

}  // namespace quellan
