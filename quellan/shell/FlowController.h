#pragma once

#include "kit/actions/ActionRunner.h"
#include "platform/views/Responder.h"
#include "quellan/Kit.h"

namespace quellan {

// A container whose runner serves all that is in it.
class ActionRunnerProvider {
public:
    virtual ~ActionRunnerProvider() = default;

    virtual Ref<ActionRunner> actionRunner() = 0;  // none: the next container's serves
};

Ref<ActionRunner> nearestActionRunner(ui::Responder& responder);

// The action runner nearest to the responder performs the action. Where there is none, nothing happens.
void perform(ui::Responder& responder, Ref<Action> action, Sender sender);

}  // namespace quellan
