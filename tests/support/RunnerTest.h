#pragma once

#include "tests/support/ActionPage.h"
#include "tests/support/RecordingFlow.h"
#include "tests/support/WindowTest.h"

namespace quellan {

// Fixture for tests of action runners. Tests set the runner of `container`. The page `above` records the actions that
// this runner passes on.
class RunnerTest : public ui::WindowTest {
protected:
    RunnerTest() {
        above->addChild(container);
        above->view().addSubview(container->view());
        window->setRootViewController(above);
        container->view().addSubview(sender);
        settle();
    }
    ~RunnerTest() override { window->setRootViewController({}); }

    // Returns the calls of the flow controller and the player since the last time.
    std::vector<std::string> takeCalls() {
        std::vector<std::string> calls = std::exchange(flow->calls, {});
        std::ranges::move(std::exchange(flow->player->calls, {}), std::back_inserter(calls));
        return calls;
    }
    static ui::Url url(const std::string& text) { return *ui::Url::parse(text); }

    // Creates an action, whose fields are set by the closure.
    template <class Kind, class Fill>
    static Ref<Kind> action(Fill fill) {
        auto action = make<Kind>();
        fill(*action);
        return action;
    }

    const Ref<ActionPage> above = make<ActionPage>();
    const Ref<FlowContainer> container = make<FlowContainer>();
    const Ref<RecordingFlow> flow = container->flow;
    const Ref<ui::View> sender = make<ui::View>(ui::Rect(20, 40, 60, 20));
};

}  // namespace quellan
