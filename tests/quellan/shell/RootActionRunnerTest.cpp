/*
 * Performs requests, app offers, purchases and library offers through a RootActionRunner and
 * checks what they leave behind: app states, jobs of the install daemon, log lines and the
 * follow-up actions that arrive at the runner above. Each test sets the state of an app or episode
 * first, because the same action does different things depending on it. Work of the daemon is
 * finished by settle(), so a state read before and after it can differ. The daemon and the
 * workspace are shared by the whole process and have to be reset between tests.
 */
#include "quellan/shell/RootActionRunner.h"

#include "kit/actions/AppActions.h"
#include "kit/actions/ExternalUrlAction.h"
#include "kit/actions/FlowAction.h"
#include "kit/actions/HttpTemplateAction.h"
#include "kit/actions/LibraryOfferActions.h"
#include "kit/base/VLKAppOpener.h"
#include "platform/base/Workspace.h"
#include "platform/services/InstallDaemon.h"
#include "platform/services/PurchaseIntent.h"
#include "tests/support/ManualStore.h"
#include "tests/support/RunnerTest.h"

namespace quellan {
namespace {

using Lines = std::vector<std::string>;
using Apps = std::vector<int64_t>;
using Request = AppState::Request;

struct RootActionRunnerTest : RunnerTest {
    RootActionRunnerTest() {
        container->runner = make<RootActionRunner>(container, apps, MetricsEventDispatcher(store));
        // Without the entitlement, offers fail with an error instead of creating jobs. Setting it
        // for each test also undoes the test that takes it away.
        daemon.setEntitled(true);
    }
    // Jobs, updates, opener and receiver outlive the fixture. The opener may also capture locals
    // of a test that has ended, so it must not stay in place.
    ~RootActionRunnerTest() override {
        daemon.setJobs({});
        daemon.setUpdates({});
        VLKAppOpener::setOpener({});
        ui::PurchaseIntent::setReceiver({});
    }

    void act(const Ref<Action>& action, const Sender& from = nullptr) { perform(container->view(), action, from); }

    AppState state(int64_t app) { return apps->stateMachine(TolmId(app))->currentState(); }
    void setState(int64_t app, AppState state) { apps->setState(TolmId(app), std::move(state)); }
    // Gives one entry for each job, so an app can appear more than once. The callback fills a
    // local variable, so settle() has to run before the return. This also finishes other pending
    // work, so states may have been refreshed after a call.
    Apps downloads() {
        Apps downloads;
        make<ui::VLDJobManager>()->jobs([&](const auto& jobs) {
            for (const ui::VLDJob& job : *jobs) downloads.push_back(job.storeItemID);
        });
        settle();
        return downloads;
    }

    // Passing std::nullopt makes an offer that cannot buy the app but can still update, redownload
    // or open it.
    static Ref<OfferAction> offer(std::optional<std::string> buyParameters = "price=0") {
        return action<OfferAction>([&](auto& offer) {
            offer.tolmId = TolmId(7);
            offer.purchaseConfiguration.buyParameters = std::move(buyParameters);
            offer.purchaseConfiguration.bundleId = "example.trains";
        });
    }

    ui::InstallDaemon& daemon = ui::InstallDaemon::shared();
    // Members are initialized in the order of their declaration, so the store must stand before
    // the wrapper that is made from it.
    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<StoreDataProviderProtocol> wrapper = makeCurrent(store);
    const Ref<AppStateController> apps =  // without sources: refreshed states are unknown
        make<AppStateController>(std::vector<Ref<AppStateDataSourceProtocol>>(), AppTransitionRules());
};

// Requests.

TEST_F(RootActionRunnerTest, FollowUpActionsOfARequestHaveTheSameSender) {
    auto next = [](std::string title) {
        return action<Action>([&](auto& action) {
            action.title = std::move(title);
            // The event is there to be noticed: if follow-up actions were recorded like taps, the
            // recorder would not be empty at the end.
            action.metricsEvents = {MetricsEvent()};
        });
    };
    auto request = make<HttpAction>();
    request->title = "Vote";
    request->request.url = url("https://store.example/vote");
    request->successAction = next("thanks");
    request->failureAction = next("sorry");

    ui::OutputCapture output;
    for (bool succeeds : {true, false}) {
        act(request, sender);
        while (store->asked.size() < (succeeds ? 1u : 2u)) ui::MainQueue::runFor(0.01);
        // It has no sender, so a runner that remembered only the latest sender would hand null to
        // the follow-up action.
        act(make<Action>(), nullptr);  // another action before the response
        succeeds ? store->answer<std::string>("done") : store->fail();
        ui::MainQueue::runFor(0.1);
        EXPECT_EQ(above->runner->performed.back(), succeeds ? request->successAction : request->failureAction);
        EXPECT_EQ(above->runner->sender, sender);
    }
    EXPECT_EQ(output.logged()[0], "Debug: Completed HttpAction \"Vote\", got: done");
    EXPECT_TRUE(output.logged()[1].starts_with("Error: Could not complete HttpAction \"Vote\", reason: "));
    EXPECT_TRUE(store->recorder->events().empty());  // follow-up actions are no clicks of the user
}

TEST_F(RootActionRunnerTest, EventsOfAllRunnersBelowAreRecorded) {
    auto page = make<FlowAction>(FlowPage::account);
    page->metricsEvents = {{{{"eventType", "click"}}}, {{{"eventType", "page"}}}};
    act(page);
    // Both events of the single action are recorded, in their order, and its page is still shown.
    ASSERT_EQ(store->recorder->events().size(), 2u);
    EXPECT_EQ(store->recorder->events()[1].at("eventType"), ui::Value("page"));
    EXPECT_EQ(takeCalls(), Lines{"show page"});
}

// Apps.

TEST_F(RootActionRunnerTest, OffersActByTheStateOfTheApp) {
    Apps opened;
    VLKAppOpener::setOpener([&](int64_t app) { opened.push_back(app); });
    struct Case {
        AppState state;
        Ref<OfferAction> offer;
        AppState next;
        Apps downloads;
    };
    // `next` is the state directly after the tap, and `downloads` are the jobs after the daemon
    // has worked. For an unknown app with buyParameters, the state is at once Waiting for a
    // purchase, then a job for app 7 exists, and then the state is refreshed to unknown. Without
    // buyParameters nothing happens to an unknown app, while an update or redownload goes ahead.
    // An app that can be opened gets no job.
    for (const Case& each : {
             Case{{AppState::Unknown{}}, offer(), {AppState::Waiting{Request::purchase}}, {7}},
             Case{{AppState::Unknown{}}, offer(std::nullopt), {AppState::Unknown{}}, {}},
             Case{{AppState::Updatable{"u"}}, offer(std::nullopt), {AppState::Waiting{Request::update}}, {7}},
             Case{{AppState::Purchased{"r"}}, offer(std::nullopt), {AppState::Waiting{Request::redownload}}, {7}},
             Case{{AppState::Openable{}}, offer(), {AppState::Openable{}}, {}},
             Case{{AppState::Waiting{}}, offer(), {AppState::Waiting{}}, {}},  // the first tap has started the request
         }) {
        // Removes the job of the previous case, which would otherwise be counted again.
        daemon.setJobs({});
        setState(7, each.state);
        act(each.offer);
        // Must be checked before downloads(), which lets the refresh happen and so replaces the
        // Waiting state.
        EXPECT_EQ(state(7), each.next);
        EXPECT_EQ(downloads(), each.downloads);
        EXPECT_TRUE(each.downloads.empty() || state(7) == AppState());  // the state was refreshed
    }
    // Over all cases the opener was called once, for the openable app.
    EXPECT_EQ(opened, Apps{7});

    daemon.setJobs({});
    auto& workspace = ui::Workspace::shared();
    workspace.setRemovedSystemApp("example.trains", true);
    setState(7, {});
    act(offer(std::nullopt));  // a removed system app, which needs no buyParameters
    EXPECT_EQ(downloads(), Apps{7});
    // The queue has settled by now, yet the state is still Waiting, unlike in the cases above,
    // where it has been refreshed.
    EXPECT_EQ(state(7), AppState{AppState::Waiting{}});
    // The destructor does not reset the workspace, so the test has to do it.
    workspace.setRemovedSystemApp("example.trains", false);
}

TEST_F(RootActionRunnerTest, TheLogSaysWhyAnOfferFails) {
    ui::OutputCapture output;
    // Each action below fails for a different reason, and the expected lines are in the order of
    // the actions.
    act(offer(std::nullopt));
    auto named = offer();
    named->tolmId = TolmId("trains");
    act(named);
    // The helper setState() takes only numbers, so the state of this app is set on the controller
    // directly. The offer now tries to open the app instead of getting it, and fails on the same
    // tolmId with another message.
    apps->setState(named->tolmId, {AppState::Openable{}});
    act(named);
    daemon.setEntitled(false);
    act(offer());

    auto purchase = make<InAppPurchaseAction>();
    purchase->appTolmId = TolmId(7);
    purchase->productIdentifier = "ticket";
    act(purchase);
    // Now that the app counts as installed, the purchase gets past the first check and fails on
    // the missing appBundleId.
    setState(7, {AppState::Openable{}});
    act(purchase);
    settle();
    EXPECT_EQ(
        output.logged(),
        (Lines{"Error: Could not get the app 7: it has no buyParameters",
               "Error: Could not get the app trains: its tolmId is not a number",
               "Error: Could not open the app trains: its tolmId is not a number",
               "Error: Could not get the app 7: apps cannot be installed: call ui::InstallDaemon::setEntitled(true)",
               "Error: Could not buy ticket in the app 7: its app is not installed, and it has no "
               "installRequiredAction",
               "Error: Could not buy ticket in the app 7: it has no appBundleId or no productIdentifier"}));
}

TEST_F(RootActionRunnerTest, AnOfferCancelsAllDownloadsOfTheApp) {
    // Jobs 1 and 4 are canceled, both for app 7. Job 2 stays because it is installing, and job 3
    // because it belongs to app 8, so the result still has a 7.
    daemon.setJobs({{7, ui::VLDJob::downloading, 1},
                    {7, ui::VLDJob::installing, 2},
                    {8, ui::VLDJob::downloading, 3},
                    {7, ui::VLDJob::downloading, 4}});
    setState(7, {AppState::Downloading{0.5}});
    act(offer());
    settle();
    EXPECT_EQ(downloads(), (Apps{7, 8}));  // installing jobs cannot be canceled
}

TEST_F(RootActionRunnerTest, AppStateActionsDependOnTheStateOfTheApp) {
    auto choice = make<AppStateAction>();
    choice->tolmId = TolmId(7);
    choice->defaultAction = make<Action>();
    choice->openAction = make<Action>();
    // Only an app that can be opened leads to the open action; an unknown state and a running
    // download both fall back to the default action.
    for (const auto& [state, chosen] : {std::pair{AppState{AppState::Openable{}}, choice->openAction},
                                        std::pair{AppState{AppState::Unknown{}}, choice->defaultAction},
                                        std::pair{AppState{AppState::Downloading{}}, choice->defaultAction}}) {
        setState(7, state);
        act(choice);
        EXPECT_EQ(above->runner->performed.back(), chosen);
    }
}

TEST_F(RootActionRunnerTest, OnlySentPurchasesAreReportedAsSent) {
    auto purchase = make<InAppPurchaseAction>();
    purchase->appTolmId = TolmId(7);
    purchase->appBundleId = "example.trains";
    purchase->productIdentifier = "ticket";
    purchase->installRequiredAction = offer();
    // The app is not installed yet, so the purchase is exchanged for the action that installs it,
    // which goes to the runner above.
    act(purchase);
    EXPECT_EQ(above->runner->performed.back(), purchase->installRequiredAction);  // the app is not bought directly

    setState(7, {AppState::Openable{}});
    ui::OutputCapture output;
    // Nobody receives the purchase yet, so the user sees a dialog, an error is logged, and nothing
    // is printed about a sent purchase.
    act(purchase);
    settle();
    EXPECT_EQ(output.printed(), Lines{});
    ASSERT_EQ(output.logged().size(), 1u);
    EXPECT_TRUE(output.logged()[0].starts_with("Error: "));
    EXPECT_EQ(takeCalls(), Lines{"show dialog"});

    // A receiver that does nothing is enough for the purchase to count as sent.
    ui::PurchaseIntent::setReceiver([](const ui::PurchaseIntent&) {});
    act(purchase);
    settle();
    EXPECT_EQ(output.printed(), Lines{"purchase intent sent"});
    EXPECT_EQ(takeCalls(), Lines());
    // The one action is that of the first attempt; once the app is installed, the install action
    // is not performed again.
    EXPECT_EQ(above->runner->performed.size(), 1u);
}

TEST_F(RootActionRunnerTest, AppsWaitOnlyForAvailableUpdates) {
    enum Failure { none, updates, reload };
    struct Case {
        Failure failure;
        Apps waiting;
        size_t lines;
    };
    // Without a failure, the list from the server decides: app 1 is only in the old list and does
    // not wait, 2 and 3 do, and 4 is in both lists but not available now. If the updates fail, no
    // app is left waiting and two errors are logged. If the reload fails, no app waits and nothing
    // is logged.
    for (const Case& each : {Case{none, {2, 3}, 0}, Case{updates, {}, 2}, Case{reload, {}, 0}}) {
        SCOPED_TRACE(each.failure);
        // Clears the states left by the previous case, so that an old Waiting state cannot be
        // mistaken for a new one.
        for (int64_t app : {1, 2, 3, 4}) setState(app, {});
        const ui::VLDSoftwareUpdate notNow{4, 1};
        daemon.setUpdates({{1}, {2}, notNow});
        daemon.setUpdatesOnServer({{2}, {3}, notNow});
        auto error = make<ui::Error>("offline");
        if (each.failure == updates) {
            // A failure is queued twice to cover both updates, which matches the two expected log
            // lines.
            daemon.failNext(ui::InstallDaemon::Request::updateAll, error);
            daemon.failNext(ui::InstallDaemon::Request::updateAll, error);
        }
        if (each.failure == reload) daemon.failNext(ui::InstallDaemon::Request::reload, error);

        ui::OutputCapture output;
        act(make<UpdateAllAction>());
        settle();
        Apps waiting;
        for (int64_t app : {1, 2, 3, 4}) {
            if (state(app) == AppState{AppState::Waiting{Request::update}}) waiting.push_back(app);
        }
        EXPECT_EQ(waiting, each.waiting);
        // The constructor repeats the text `lines` times, so 0 expects an empty log.
        EXPECT_EQ(output.logged(), Lines(each.lines, "Error: Could not complete updateAllAction, reason: offline"));
        daemon.setJobs({});
    }
}

// The library.

TEST_F(RootActionRunnerTest, OffersOfEpisodesActByTheirState) {
    auto inStore = make<EpisodeOfferAction>();
    inStore->contentId = TolmId(5);
    inStore->episode = action<StoreEpisode>([](auto& episode) { episode.tolmId = TolmId(5); });
    auto inLibrary = action<LibraryEpisodeOfferAction>([](auto& action) { action.episodeUuid = "e5"; });
    struct Case {
        EpisodeState state;
        std::string ofStore, ofLibrary;
    };
    // The state decides what the offer does, with unknown treated like not in the library. For an
    // episode in the library, the store offer uses the id from the state, "known", while the
    // library offer uses its own "e5". Waiting and downloaded episodes are merely refreshed.
    for (const Case& each :
         {Case{{EpisodeState::InLibrary{"known"}}, "downloadEpisode known", "downloadEpisode e5"},
          Case{{EpisodeState::Downloading{}}, "cancelDownload store 5", "cancelDownload e5"},
          Case{{EpisodeState::Unknown{}}, "addStoreEpisode 5", "addEpisode e5"},
          Case{{EpisodeState::NotInLibrary{}}, "addStoreEpisode 5", "addEpisode e5"},
          Case{{EpisodeState::Waiting{}}, "refreshEpisode store 5", "refreshEpisode e5"},
          Case{{EpisodeState::Downloaded{"known"}}, "refreshEpisode store 5", "refreshEpisode e5"}}) {
        // The state machine is passed as the sender, which is where the runner finds the state of
        // the episode.
        auto machine = make<EpisodeStateMachine>(TolmId(5), each.state);
        act(inStore, machine);
        act(inLibrary, machine);
        // The exchange also empties the list, so each case sees only its own two lines.
        EXPECT_EQ(std::exchange(flow->library->offers, {}), (Lines{each.ofStore, each.ofLibrary}));
    }
    // A sender that is no episode state machine, or none at all, gives no state to act on, so
    // neither offer does anything.
    act(inStore, sender);
    act(inLibrary);
    EXPECT_EQ(flow->library->offers, Lines{});
}

TEST_F(RootActionRunnerTest, PodcastsAreSubscribedToOnlyOnce) {
    auto inLibrary = action<LibraryPodcastOfferAction>([](auto& action) { action.podcastUuid = "p1"; });
    for (const PodcastState& state :
         {PodcastState{PodcastState::InLibrary{"p1", false}}, PodcastState{PodcastState::InLibrary{"p1", true}},
          PodcastState{PodcastState::Waiting{}}, PodcastState{PodcastState::NotInLibrary{}}}) {
        act(inLibrary, make<PodcastStateMachine>(std::string("p1"), state));
    }
    // Four states lead to two subscriptions in total, so the action has no effect in the other
    // two.
    EXPECT_EQ(std::exchange(flow->library->offers, {}), Lines(2, "subscribe p1"));

    auto inStore = make<PodcastOfferAction>();
    inStore->podcast = action<Podcast>([](auto& podcast) { podcast.feedUrl = url("https://trains.example/feed"); });
    // Unlike the offers of episodes, this one works without a sender: the podcast is added by the
    // URL of its feed.
    act(inStore);
    EXPECT_EQ(flow->library->offers, Lines{"addPodcast https://trains.example/feed"});
}

}  // namespace
}  // namespace quellan
