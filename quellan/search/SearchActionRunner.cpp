/*
 * Splits actions by type, looking up the weakly held target anew for each call.
 */
#include "quellan/search/SearchActionRunner.h"

#include "kit/actions/SearchAction.h"
#include "quellan/flow/FlowController.h"

namespace quellan {

void SearchActionRunner::handle(Ref<Action> action, Sender from) {
    if (auto search = ui::as<SearchAction>(action)) {
        // A search action ends here even if the target is gone or is no SearchController; it is
        // not passed up the chain.
        if (auto controller = ui::as<SearchController>(target_.lock())) controller->perform(*search);
    } else if (auto next = nextActionRunner()) {
        next->handle(std::move(action), std::move(from));
    }
}

void SearchActionRunner::handleMetricsEvents(const std::vector<MetricsEvent>& events, Sender from) {
    if (auto next = nextActionRunner()) next->handleMetricsEvents(events, std::move(from));
}

Ref<ActionRunner> SearchActionRunner::nextActionRunner() { return actionRunnerAbove(target_.lock()); }

}  // namespace quellan
