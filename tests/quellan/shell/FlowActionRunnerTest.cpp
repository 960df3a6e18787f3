/*
 * Sends actions through a FlowActionRunner and checks where each ends up: as a call recorded by
 * the flow, in the runner of the controller above, or in the log. takeCalls() hands over the
 * recorded calls and leaves none behind, so that each check sees its own.
 */
#include "quellan/shell/FlowActionRunner.h"

#include "kit/actions/AppActions.h"
#include "kit/actions/ClosureAction.h"
#include "kit/actions/PlayActions.h"
#include "kit/actions/SearchAction.h"
#include "kit/actions/TabChangeAction.h"
#include "tests/support/RunnerTest.h"

namespace quellan {
namespace {

using Calls = std::vector<std::string>;

struct FlowActionRunnerTest : RunnerTest {
    FlowActionRunnerTest() { container->runner = make<FlowActionRunner>(container); }

    // The id 7 returns in the expected calls, which shows that the offer itself was passed on.
    static Ref<EpisodeOffer> episode() {
        return action<EpisodeOffer>([](auto& offer) { offer.tolmId = TolmId(7); });
    }
};

TEST_F(FlowActionRunnerTest, EachActionCallsItsHandler) {
    auto page = make<FlowAction>(FlowPage::website, url("https://podcasts.example"));
    page->presentationContext = FlowPresentationContext::push;
    auto episodeActions = action<EpisodeContextAction>([](auto& action) { action.episodeOffer = episode(); });
    // Records "?" instead if the sender that reaches the closure is not the one the action was
    // performed with.
    auto closure = action<ClosureAction>([this](auto& action) {
        action.closure = [this](const Sender& from) { flow->calls.push_back(from == sender ? "closure" : "?"); };
    });
    struct Case {
        Ref<Action> action;
        Sender from;
        Calls calls;
    };
    const Case cases[] = {
        {page, nullptr, {"show https://podcasts.example pushed"}},
        {action<TabChangeAction>([&](auto& action) {
             action.navigationTab = NavigationTab::search;
             action.actions = {page};
         }),
         nullptr,
         {"change to search with 1"}},
        {make<PresentNowPlayingAction>(), nullptr, {"now playing"}},
        {action<PlayAction>([](auto& action) { action.episodeOffer = episode(); }), nullptr, {"play offer 7"}},
        {action<LibraryPlayAction>([](auto& action) { action.episodeUuid = "e1"; }), nullptr, {"play e1"}},
        {action<PlayStationAction>([](auto& action) { action.stationUuid = "s1"; }), nullptr, {"play station s1"}},
        {closure, sender, {"closure"}},
        {episodeActions, sender, {"context of episode offer 7"}},
        {episodeActions, make<ui::BarButtonItem>("More"), {}},
        {make<AdTransparencyAction>(), sender, {}},
    };
    // The last two cases expect no calls: the context menu is not opened from a bar button, and
    // AdTransparencyAction does not reach the flow. They still count as handled, so nothing
    // arrives in the runner above.
    for (const Case& each : cases) {
        perform(container->view(), each.action, each.from);
        EXPECT_EQ(takeCalls(), each.calls) << each.action->description();
    }
    EXPECT_TRUE(above->runner->performed.empty());
}

TEST_F(FlowActionRunnerTest, UnknownActionsAreForwarded) {
    auto search = make<SearchAction>();
    search->metricsEvents = {{{{"eventType", "click"}}}};
    perform(container->view(), search, sender);
    EXPECT_EQ(above->runner->performed, (std::vector<Ref<Action>>{search}));
    EXPECT_EQ(above->runner->sender, sender);

    ui::OutputCapture output;
    // A website page without a URL has no destination. The runner knows the action, so it logs the
    // error and does not forward it: the runner above still holds just the search.
    auto incomplete = make<FlowAction>(FlowPage::website);
    perform(container->view(), incomplete, nullptr);
    EXPECT_EQ(output.logged().back(), "Error: Could not create destination for " + incomplete->description());
    EXPECT_EQ(above->runner->performed.size(), 1u);
    EXPECT_EQ(takeCalls(), Calls{});
}

TEST_F(FlowActionRunnerTest, CyclesOfRunnersAreDetected) {
    auto outer = make<FlowContainer>();
    // The runner forwards a SearchAction to the next runner up, which is the same object here.
    // Undetected, it would forward to itself without end.
    outer->runner = container->runner;
    outer->addChild(container);
    outer->view().addSubview(container->view());
    ui::OutputCapture output;
    perform(container->view(), make<SearchAction>(), nullptr);
    ASSERT_FALSE(output.logged().empty());
    EXPECT_TRUE(output.logged()[0].starts_with("Error: A direct cycle"));
}

}  // namespace
}  // namespace quellan
