/*
 * Checks how state machines hold and report the states of episodes and apps, and how controllers
 * keep one machine for each item. A state set on a machine reaches its observers at once, while
 * one set on a controller from another thread first passes through the main queue. For apps, the
 * controller asks its data sources in order and applies transition rules before it changes a
 * machine.
 */
#include <thread>

#include "kit/state/AppStateController.h"
#include "kit/state/EpisodeState.h"
#include "tests/support/ClockedTest.h"

namespace velmora {
namespace {

TEST(StateControllerTest, AnItemHasOneStateMachineWhichIsRefreshedWhenCreated) {
    int refreshes = 0;
    // Declared before it is made, because the refresh callback refers to the controller. The
    // callback runs only when a machine is created, and by then the variable is set.
    Ref<EpisodeSavedStateController> controller;
    controller = make<EpisodeSavedStateController>([&](const LibraryItemId& id) {
        ++refreshes;
        controller->setState(id, id == LibraryItemId("saved"));
    });
    auto machine = controller->stateMachine("saved");
    EXPECT_TRUE(machine->currentState());
    // The true passed here does not last, since the refresh sets false for any id other than
    // "saved".
    EXPECT_FALSE(controller->stateMachine("other", true)->currentState());
    EXPECT_EQ(controller->stateMachine("saved"), machine);
    // The same text as another kind of id is a different item with a machine of its own.
    EXPECT_NE(controller->stateMachine(TolmId("saved")), machine);
    // Three machines were created: two for library ids and one for the TolmId. Asking for "saved"
    // again caused no refresh.
    EXPECT_EQ(refreshes, 3);

    ui::OutputCapture output;
    for (int offer = 0; offer < 2; ++offer) controller->stateMachine(LibraryItemId());
    EXPECT_EQ(output.logged().size(), 1u);  // reports the missing id only once
}

TEST(StateControllerTest, AStateFromAnotherThreadIsSetOnTheMainThread) {
    auto controller = make<EpisodeStateController>();
    auto machine = controller->stateMachine("a");
    std::vector<double> seen;
    machine->addObserver(controller, [&](EpisodeStateMachine& machine) {
        EXPECT_TRUE(ui::MainQueue::isCurrent());
        // std::get throws if the machine holds any state but Downloading.
        seen.push_back(std::get<EpisodeState::Downloading>(machine.currentState().value).progress);
    });
    // Joining the thread first makes the next check meaningful: nothing has been seen because the
    // main queue has not run, not because the thread is late.
    std::thread([&] {
        for (double progress : {0.1, 0.5, 1.0}) controller->setState("a", {EpisodeState::Downloading{progress}});
    }).join();
    EXPECT_TRUE(seen.empty());
    ui::MainQueue::runFor(0);
    // All three states arrive in order; they are not merged into the latest one.
    EXPECT_EQ(seen, (std::vector{0.1, 0.5, 1.0}));
}

TEST(StateMachineTest, EveryStateIsReportedToExistingObservers) {
    auto machine = make<EpisodeStateMachine>(TolmId(7), EpisodeState());
    auto owner = make<ui::Object>(), passing = make<ui::Object>();
    int reports = 0;
    // This observer counts the first report and is then dropped, because the other observer
    // releases its owner during that same report.
    machine->addObserver(passing, [&](EpisodeStateMachine&) { ++reports; });
    // The callback replaces itself and still uses its captures afterwards, so the machine has to
    // keep a running callback alive until it returns.
    machine->addObserver(owner, [&](EpisodeStateMachine& reporting) {
        EXPECT_EQ(&reporting, machine.get());
        machine->addObserver(owner, [&](EpisodeStateMachine&) { ++reports; });  // not called for the current state
        passing = nullptr;
    });
    EXPECT_EQ(reports, 0);
    machine->setState({EpisodeState::Downloading{0.5}});
    EXPECT_EQ(reports, 1);
    // An equal state is reported as well. The count of 2 comes from the replacement observer, as
    // passing is gone.
    machine->setState({EpisodeState::Downloading{0.5}});
    EXPECT_EQ(reports, 2);
}

// Pages add their observer each time they show an item, even the same item again.
TEST(StateMachineTest, AnOwnerHasOneObserver) {
    auto machine = make<EpisodeStateMachine>(TolmId(7), EpisodeState());
    auto owner = make<ui::Object>();
    std::string calls;
    // Adding an observer for the same owner replaces the earlier one, so only b is called. The
    // name is captured by value because the loop variable no longer exists when the state changes.
    for (const char* name : {"a", "b"}) machine->addObserver(owner, [&, name](EpisodeStateMachine&) { calls += name; });
    machine->setState({});
    EXPECT_EQ(calls, "b");
}

TEST(AppStateTest, TheStateTellsWhetherAnAppIsBuyableLocalOrPurchased) {
    using S = AppState;
    struct Case {
        AppState state;
        bool isBuyable, isLocal, isPurchased;
    };
    // Only the first case names its type, from which the compiler deduces the type of the list.
    // The two waiting cases differ on purpose: a first purchase is not yet bought, while a
    // redownload was bought before.
    for (const auto& [state, isBuyable, isLocal, isPurchased] :
         {Case{{S::Unknown{}}, true, false, false},
          {{S::Waiting{S::Request::purchase}}, false, false, false},
          {{S::Waiting{S::Request::redownload}}, false, false, true},
          {{S::Purchased{}}, false, false, true},
          {{S::Downloading{}}, false, false, true},
          {{S::Updatable{}}, false, true, true},
          {{S::Openable{}}, false, true, true},
          {{S::LaunchProhibited{}}, false, true, true}}) {
        EXPECT_EQ(state.isBuyable(), isBuyable) << state.value.index();
        EXPECT_EQ(state.isLocalApplication(), isLocal) << state.value.index();
        EXPECT_EQ(state.hasBeenPurchased(), isPurchased) << state.value.index();
    }
}

// A data source whose states the test fills in. It counts refreshes and reads, so that a test can
// check how often the controller asks.
class Source : public ui::Object, public virtual AppStateDataSourceProtocol {
public:
    Ref<AppStateDataSourceDelegate> delegate() const override { return delegate_.lock(); }
    void setDelegate(Weak<AppStateDataSourceDelegate> delegate) override { delegate_ = std::move(delegate); }
    // A refresh without a delegate adds 100, so a count of exactly 1 proves that the controller
    // became the delegate before it asked for data.
    void refreshData() override { refreshes += delegate() ? 1 : 100; }
    std::optional<AppState> appState(const TolmId& id) const override {
        ++reads;
        auto state = states.find(id);
        return state == states.end() ? std::nullopt : std::optional(state->second);
    }
    // Returns every known state, whatever ids were asked for.
    std::unordered_map<TolmId, AppState> appStates(const std::vector<TolmId>& ids) const override { return states; }

    std::unordered_map<TolmId, AppState> states;
    int refreshes = 0;
    mutable int reads = 0;

private:
    Weak<AppStateDataSourceDelegate> delegate_;
};

class AppStateControllerTest : public testing::Test {
protected:
    // The sources come before the controller because its initialiser uses them, and members are
    // initialised in the order of their declaration. Downloads stand first in the list and so take
    // precedence over purchases.
    const Ref<Source> downloads = make<Source>(), purchases = make<Source>();
    const Ref<AppStateController> controller = make<AppStateController>(
        std::vector<Ref<AppStateDataSourceProtocol>>{downloads, purchases}, defaultAppTransitionRules());
    const TolmId app = TolmId(7);
    const AppState purchased{AppState::Purchased{"again"}}, downloading{AppState::Downloading{0.5}};
    const AppState waiting{AppState::Waiting{AppState::Request::redownload}};
};

TEST_F(AppStateControllerTest, TheFirstSourceThatKnowsTheAppDeterminesItsState) {
    EXPECT_EQ(downloads->refreshes, 1);
    EXPECT_EQ(purchases->refreshes, 1);
    purchases->states[app] = purchased;
    auto machine = controller->stateMachine(app);
    EXPECT_EQ(machine->currentState(), purchased);
    EXPECT_EQ(controller->stateMachine(TolmId(8))->currentState(), AppState());
    EXPECT_EQ(controller->stateMachine("uuid")->currentState(), AppState());

    downloads->states[app] = downloading;
    // Both sources now know the app, but an empty list of changed ids updates no machine.
    controller->appStatesDidChange({});
    EXPECT_EQ(machine->currentState(), purchased);
    downloads->reads = 0;
    controller->appStatesDidChange({TolmId(100), app, TolmId(101)});
    EXPECT_EQ(machine->currentState(), downloading);
    EXPECT_EQ(downloads->reads, 1);  // the other apps have no state machine
}

// While an app waits, a notice that merely finds the old purchased state must not end the waiting.
// A download does end it, and so does refreshState, which takes the state of the sources as it is.
TEST_F(AppStateControllerTest, TheWaitingStateLastsUntilTheStoreResponds) {
    purchases->states[app] = purchased;
    auto machine = controller->stateMachine(app);
    machine->setState(waiting);
    controller->appStateDidChange(app);
    EXPECT_EQ(machine->currentState(), waiting);
    controller->refreshState(app);
    EXPECT_EQ(machine->currentState(), purchased);

    machine->setState(waiting);
    // Downloads are asked before purchases, so this state now hides the purchased one.
    downloads->states[app] = downloading;
    controller->appStateDidChange(app);
    EXPECT_EQ(machine->currentState(), downloading);
}

}  // namespace
}  // namespace velmora
