/*
 * Shows a test which actions a page's controls have sent: actionRunner() hands out one runner,
 * which keeps the actions in order without performing them, and the sender of the last one only.
 */
#pragma once

#include <vector>

#include "kit/actions/Action.h"
#include "platform/controllers/ViewController.h"
#include "quellan/flow/FlowController.h"

namespace quellan {

// A page whose action runner only records the actions.
class ActionPage : public ui::ViewController, public virtual ActionRunnerProvider {
public:
    struct Runner : ActionRunner {
        void handle(Ref<Action> action, Sender from) override {
            performed.push_back(action);
            sender = from;
        }

        std::vector<Ref<Action>> performed;
        Sender sender;
    };

    Ref<ActionRunner> actionRunner() override { return runner; }

    Ref<Runner> runner = make<Runner>();
};

}  // namespace quellan
