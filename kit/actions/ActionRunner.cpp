/*
 * Ignores a null action. Otherwise sends its metrics events, if the user chose it, before handle()
 * runs.
 */
#include "kit/actions/ActionRunner.h"

#include "kit/actions/Action.h"

namespace velmora {

void ActionRunner::perform(Ref<Action> action, Sender from, Origin origin) {
    if (!action) return;
    bool isReported = origin == Origin::interaction && !action->metricsEvents.empty();
    if (isReported) handleMetricsEvents(action->metricsEvents, from);
    handle(action, from);
}

}  // namespace velmora
