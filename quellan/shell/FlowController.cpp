/*
 * Finds the flow controller or action runner that serves a responder by walking up its chain.
 * Containers are recognized by a cast to the provider interfaces, and one that provides null is
 * passed over.
 */
#include "quellan/shell/FlowController.h"

#include "kit/actions/Action.h"
#include "quellan/shell/RootFlowController.h"

namespace quellan {

Ref<FlowController> nearestFlowController(ui::Responder& responder) {
    auto nearest = ui::firstInChain(responder, [](ui::Responder& link) {
        auto* provider = dynamic_cast<FlowControllerProvider*>(&link);
        return provider ? provider->flowController() : nullptr;
    });
    // Flow requests end at the shared root, while nearestActionRunner() has no such fallback and
    // can return null.
    return nearest ? nearest : RootFlowController::shared();
}

Ref<ActionRunner> nearestActionRunner(ui::Responder& responder) {
    return ui::firstInChain(responder, [](ui::Responder& link) {
        auto* provider = dynamic_cast<ActionRunnerProvider*>(&link);
        return provider ? provider->actionRunner() : nullptr;
    });
}

void perform(ui::Responder& responder, Ref<Action> action, Sender sender) {
    if (auto runner = nearestActionRunner(responder)) runner->perform(std::move(action), std::move(sender));
}

}  // namespace quellan
