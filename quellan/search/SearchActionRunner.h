#pragma once

#include "kit/actions/ActionRunner.h"
#include "platform/views/Responder.h"
#include "quellan/Kit.h"

namespace velmora {
struct SearchAction;
}

namespace quellan {

class SearchController {
public:
    virtual ~SearchController() = default;

    virtual void perform(const SearchAction& searchAction) = 0;
};

// Forwards search actions to the search page, and all other actions to the next runner up the responder chain.
class SearchActionRunner : public ActionRunner {
public:
    explicit SearchActionRunner(Weak<ui::Responder> target) : target_(std::move(target)) {}  // target: the search page

    void handle(Ref<Action> action, Sender from) override;
    void handleMetricsEvents(const std::vector<MetricsEvent>& events, Sender from) override;
    Ref<ActionRunner> nextActionRunner() override;

private:
    const Weak<ui::Responder> target_;
};

}  // namespace quellan
