/*
 * Finds the objects that carry out navigation and actions by walking up the responder chain from a
 * view or page. Flow controllers have a fallback, the shared root that setRootFlowController()
 * sets, but action runners have none, so an action outside of a container is logged and dropped.
 */
#include "quellan/flow/FlowController.h"

#include "kit/actions/Action.h"
#include "kit/base/VLKLog.h"
#include "kit/providers/LibraryDataProviderProtocol.h"

namespace quellan {

namespace {

Ref<FlowController>& sharedController() {
    // Allocated and never deleted, so the reference isn't destroyed at exit while other code may
    // still use it.
    static auto& controller = *new Ref<FlowController>;
    return controller;
}

}  // namespace

Ref<FlowController> rootFlowController() { return sharedController(); }
void setRootFlowController(Ref<FlowController> controller) { sharedController() = std::move(controller); }

Ref<LibraryDataProviderProtocol> hostLibrary() {
    if (auto root = rootFlowController()) return root->libraryDataProvider();
    VLKLogOnce("The library is missing: keep the AppBootstrap as long as the app runs", LogType::error);
    return nullptr;
}

Ref<FlowController> nearestFlowController(ui::Responder& responder) {
    auto nearest = ui::firstInChain(responder, [](ui::Responder& link) {
        auto* provider = dynamic_cast<FlowControllerProvider*>(&link);
        // A provider whose flow controller is null counts like a link that isn't a provider.
        return provider ? provider->flowController() : nullptr;
    });
    return nearest ? nearest : rootFlowController();
}

Ref<ActionRunner> nearestActionRunner(ui::Responder& responder) {
    return ui::firstInChain(responder, [](ui::Responder& link) {
        auto* provider = dynamic_cast<ActionRunnerProvider*>(&link);
        return provider ? provider->actionRunner() : nullptr;
    });
}

Ref<ActionRunner> actionRunnerAbove(const Ref<ui::Responder>& target) {
    // Starts one link above the target, so that a runner can hand an action on without finding
    // itself again.
    ui::Responder* above = target ? target->nextResponder() : nullptr;
    return above ? nearestActionRunner(*above) : nullptr;
}

void perform(ui::Responder& responder, Ref<Action> action, Sender sender) {
    if (!action) return;
    if (auto runner = nearestActionRunner(responder)) return runner->perform(std::move(action), std::move(sender));
    // `action` is still valid here: it is moved only in the branch that returns.
    VLKLog("There is no action runner to perform " + action->description() +
               ": put the page into a container from makeNavigationContainer()",
           LogType::error);
}

}  // namespace quellan
