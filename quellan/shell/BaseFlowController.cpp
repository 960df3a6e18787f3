/*
 * Handles what a flow controller does not do itself by passing it up the responder chain. Each
 * call looks for the nearest flow controller above the target and hands the request on.
 */
#include "quellan/shell/BaseFlowController.h"

#include "kit/base/VLKLog.h"
#include "kit/providers/SearchAdsDataProvider.h"
#include "quellan/flow/FlowDestination.h"

namespace quellan {

BaseFlowController::BaseFlowController(Weak<ui::Responder> target, FlowServices services)
    : target_(std::move(target)), services_(std::move(services)) {}

// Starts the search above the target, since the target usually provides this flow controller itself.
Ref<FlowController> BaseFlowController::nextFlowController() {
    auto target = target_.lock();
    // Null if the target has been released or has no next responder; the callers then find no flow
    // controller.
    ui::Responder* next = target ? target->nextResponder() : nullptr;
    return next ? nearestFlowController(*next) : nullptr;
}

void BaseFlowController::show(const FlowDestination& destination, const FlowPresentationHints& hints) {
    // Only this function logs a missing flow controller; change() and commit() drop the request
    // silently.
    if (auto next = nextFlowController()) return next->show(destination, hints);
    VLKLog("There is no flow controller to show " + name(destination), LogType::error);
}

void BaseFlowController::change(NavigationTab tab, const std::vector<Ref<Action>>& actions) {
    if (auto next = nextFlowController()) next->change(tab, actions);
}

void BaseFlowController::commit(Ref<ui::ViewController> preview, FlowPresentationContext context,
                                bool requiresNavigationController) {
    if (auto next = nextFlowController()) next->commit(std::move(preview), context, requiresNavigationController);
}

Ref<SearchAdsDataProviderProtocol> BaseFlowController::advertisingDataProvider() {
    // The search climbs from one BaseFlowController to the next. It ends with the default provider
    // where there is none above or the next is of another class.
    auto next = ui::as<BaseFlowController>(nextFlowController());
    return next ? next->advertisingDataProvider() : make<SearchResultsDefaultSearchAdsDataProvider>();
}

}  // namespace quellan
