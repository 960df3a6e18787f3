#pragma once

#include <vector>

#include "kit/base/Object.h"
#include "kit/metrics/MetricsEvent.h"

namespace velmora {

struct Action;

// Performs actions. Runners form a chain from the page to the app: each forwards the actions that it does not handle.
class ActionRunner : public ui::Object {
public:
    enum class Origin {
        interaction,  // the user chose the action
        followUp      // another action has caused the action; metricsEvents are not sent
    };

    void perform(Ref<Action> action, Sender from, Origin origin = Origin::interaction);

    virtual void handle(Ref<Action> action, Sender from) {}
    virtual void handleMetricsEvents(const std::vector<MetricsEvent>& events, Sender from) {}
    virtual Ref<ActionRunner> nextActionRunner() { return nullptr; }
};

}  // namespace velmora
