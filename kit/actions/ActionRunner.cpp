#include "kit/actions/ActionRunner.h"

#include "kit/actions/Action.h"

namespace velmora {

void ActionRunner::perform(Ref<Action> action, Sender from, Origin origin) {
    if (!action) return;
    prepare(*action, from, origin);
    handle(action, from);
}

void ActionRunner::prepare(const Action& action, const Sender& from, Origin origin) {
    if (origin == Origin::interaction && !action.metricsEvents.empty()) handleMetricsEvents(action.metricsEvents, from);
}

}  // namespace velmora
