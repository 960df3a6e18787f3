/*
 * Drives four sources of app states through the shared daemon, library, purchase history and
 * account, and checks what a source answers and which apps it reports. A test changes one of these
 * shared objects, the main queue runs, and the source calls its delegate, here a Listener that
 * collects the ids. The shared objects outlive a test, so the fixture clears them before and after
 * each one.
 */
#include "kit/base/VLKPurchasesDatabase.h"
#include "kit/state/AppStateController.h"
#include "platform/services/InstallDaemon.h"
#include "platform/services/SoftwareLibrary.h"
#include "platform/services/StoreAccount.h"
#include "quellan/offers/DownloadingAppStateDataSource.h"
#include "quellan/offers/LibraryAppStateDataSource.h"
#include "quellan/offers/PurchasesAppStateDataSource.h"
#include "quellan/offers/UpdateAppStateDataSource.h"
#include "tests/support/ClockedTest.h"

namespace quellan {
namespace {

using ui::VLDJob;
using Ids = std::vector<int64_t>;

// Records the apps whose state may have changed.
struct Listener : ui::Object, virtual AppStateDataSourceDelegate {
    void appStateDidChange(const TolmId& id) override { told.push_back(*id.numberValue()); }
    void appStatesDidChange(const std::vector<TolmId>& ids) override {
        for (const TolmId& id : ids) appStateDidChange(id);
    }
    // Sorted because the order of notifications does not matter here; duplicates stay, so an app
    // reported twice fails the comparison.
    Ids takeTold() {
        std::ranges::sort(told);
        return std::exchange(told, {});
    }

    Ids told;
};

class AppStateSourcesTest : public ui::ClockedTest {
protected:
    AppStateSourcesTest() { clearDevice(); }
    ~AppStateSourcesTest() override { clearDevice(); }

    static void clearDevice() {
        // Iterates over a copy, since remove() changes the list of installed apps.
        for (const auto& item : ui::SoftwareLibrary::Items(library.installed())) library.remove(*item.bundleId);
        daemon.setJobs({});
        daemon.setUpdates({});
        daemon.setEntitled(true);
        history.setPurchases(VLKPurchasesDatabase::Purchases());
        signIn({});
    }

    static void signIn(std::optional<int64_t> account) {
        ui::AccountStore::shared().setActiveAccount(account ? std::optional(ui::StoreAccount{account}) : std::nullopt);
    }

    // Calls change(), and returns the apps that the listener was notified of.
    Ids toldAfter(const std::function<void()>& change) {
        // Drops what earlier steps reported, so that it is not taken for an effect of change().
        // Running the queue lets pending notifications arrive before the ids are collected.
        listener->told.clear();
        change();
        ui::MainQueue::runFor(0);
        return listener->takeTold();
    }

    // Static, so that the lambdas in the tests can use them without a capture.
    static inline ui::SoftwareLibrary& library = ui::SoftwareLibrary::shared();
    static inline ui::InstallDaemon& daemon = ui::InstallDaemon::shared();
    static inline VLKPurchasesDatabase& history = VLKPurchasesDatabase::shared();

    const Ref<JobManagerObserver> jobs = make<JobManagerObserver>();
    const Ref<Listener> listener = make<Listener>();
};

std::optional<AppState> state(const AppStateDataSourceProtocol& source, int64_t app) {
    return source.appState(TolmId(app));
}

TEST_F(AppStateSourcesTest, ADownloadHasAStateWhileItIsRunning) {
    auto source = make<DownloadingAppStateDataSource>(jobs);
    daemon.setJobs({{1, VLDJob::downloading, 1, 0.1}});
    // The job is already running, but the source has no state for it until it is given a delegate.
    EXPECT_FALSE(state(*source, 1));

    source->setDelegate(listener);
    EXPECT_EQ(toldAfter([] {
                  daemon.setJobs({{2, VLDJob::downloading, 2, 0.25}, {3, VLDJob::waiting, 3}});
              }),
              (Ids{1, 2, 3}));
    EXPECT_EQ(state(*source, 2), (AppState{AppState::Downloading{0.25}}));
    EXPECT_EQ(state(*source, 3), (AppState{AppState::Downloading{0}}));
    // Installing still counts as a download, so app 2 keeps a state, while app 3 loses its own
    // together with its job.
    EXPECT_EQ(toldAfter([] { daemon.setJobs({{2, VLDJob::installing, 2, 1}}); }), (Ids{2, 3}));
    EXPECT_EQ(source->appStates({}).size(), 1);
    for (auto end : {VLDJob::stopped, VLDJob::cancelled, VLDJob::finished}) {
        // Starts the download again, so that each ending is seen to remove a state of its own.
        daemon.setJobs({{2, VLDJob::downloading, 2}});
        daemon.setJobs({{2, end, 2}});
        EXPECT_FALSE(state(*source, 2)) << end;
    }
}

TEST_F(AppStateSourcesTest, TheDelegateIsNotifiedOnceAfterItWasReplaced) {
    auto source = make<DownloadingAppStateDataSource>(jobs);
    source->setDelegate(nullptr);
    source->setDelegate(make<Listener>());
    source->setDelegate(listener);
    auto download = [] { daemon.setJobs({{1, VLDJob::downloading, 1}}); };
    // If replacing the delegate left an earlier observer registered, app 1 would be listed more
    // than once.
    EXPECT_EQ(toldAfter(download), Ids{1});
    source->setDelegate(nullptr);
    // The same jobs are set in each call and are reported when there is a delegate, so the silence
    // comes from its absence.
    EXPECT_EQ(toldAfter(download), Ids());
    source->setDelegate(listener);
    EXPECT_EQ(toldAfter(download), Ids{1});
}

TEST_F(AppStateSourcesTest, UpdatesFollowTheLatestList) {
    auto source = make<UpdateAppStateDataSource>(jobs);
    source->setDelegate(listener);
    // The second values 0, 3 and 4 make an app updatable, 7 does not, so app 4 is not reported.
    EXPECT_EQ(toldAfter([] {
                  daemon.setUpdates({{1, 0, "one"}, {2, 3, "two"}, {3, 4, "three"}, {4, 7, "four"}});
              }),
              (Ids{1, 2, 3}));
    EXPECT_EQ(state(*source, 2), (AppState{AppState::Updatable{"two"}}));

    // The second update has new parameters, the third cannot be installed now, the first was removed.
    EXPECT_EQ(toldAfter([] { daemon.setUpdates({{2, 0, "second"}, {3, 1, "three"}}); }), (Ids{1, 2, 3}));
    EXPECT_EQ(source->appStates({}).size(), 1);
    EXPECT_EQ(toldAfter([&] { source->refreshData(); }), Ids());
    // An entry without parameters does not replace the known ones: no app is reported and "second"
    // stays.
    EXPECT_EQ(toldAfter([&] { daemon.setUpdates({{2, 0}}); }), Ids());
    EXPECT_EQ(state(*source, 2), (AppState{AppState::Updatable{"second"}}));

    EXPECT_EQ(toldAfter([&] {
                  source->refreshData();
                  daemon.setEntitled(false);  // the list of updates cannot be loaded
              }),
              Ids());
    // A failed load keeps the updates known so far instead of clearing them.
    EXPECT_TRUE(state(*source, 2));
    // The list is still unavailable, so the finished job alone removes the update.
    EXPECT_EQ(toldAfter([] { daemon.setJobs({{2, VLDJob::finished}}); }), Ids{2});
    EXPECT_FALSE(state(*source, 2));
}

TEST_F(AppStateSourcesTest, InstalledAppsCanBeOpened) {
    auto source = make<LibraryAppStateDataSource>();
    source->setDelegate(listener);
    const AppState opens{AppState::Openable()}, prohibited{AppState::LaunchProhibited()};
    // An empty state means that the source has no answer, as for beta apps and placeholders. A
    // launch prohibition is reported unless the app has a familyId other than 0: app 5 is
    // prohibited, app 7 has no state, and app 6 can be opened because it is not prohibited.
    struct {
        ui::SoftwareLibraryItem item;
        std::optional<AppState> state;
    } apps[] = {
        {{.bundleId = "plain", .storeItemId = 1}, opens},
        {{.bundleId = "prohibited", .storeItemId = 2, .isLaunchProhibited = true}, prohibited},
        {{.bundleId = "beta", .storeItemId = 3, .isBeta = true}, {}},
        {{.bundleId = "placeholder", .storeItemId = 4, .isPlaceholder = true}, {}},
        {{.bundleId = "not from the family", .storeItemId = 5, .familyId = 0, .isLaunchProhibited = true}, prohibited},
        {{.bundleId = "shared", .storeItemId = 6, .familyId = 9}, opens},
        {{.bundleId = "no longer shared", .storeItemId = 7, .familyId = 9, .isLaunchProhibited = true}, {}},
    };
    for (const auto& app : apps) library.install(app.item);
    library.install({.bundleId = "not from the store"});
    ui::MainQueue::runFor(0);
    for (const auto& app : apps) EXPECT_EQ(state(*source, *app.item.storeItemId), app.state) << *app.item.bundleId;

    EXPECT_EQ(toldAfter([&] { source->refreshData(); }), Ids());
    // Installing the same bundle without the prohibition changes its state, so this app alone is
    // reported.
    EXPECT_EQ(toldAfter([] { library.install({.bundleId = "prohibited", .storeItemId = 2}); }), Ids{2});
    EXPECT_EQ(toldAfter([] { library.remove("plain"); }), Ids{1});
    EXPECT_FALSE(state(*source, 1));
}

TEST_F(AppStateSourcesTest, PurchasesBelongToTheAccount) {
    auto source = make<PurchasesAppStateDataSource>();
    source->setDelegate(listener);
    signIn(10);
    // App 2 has no parameters and app 3 belongs to account 20, so both are left out. App 1 is
    // listed twice: it is reported once, and the later entry, "new", wins.
    EXPECT_EQ(toldAfter([] {
                  history.setPurchases({{{"old", 10, 1}, {{}, 10, 2}, {"theirs", 20, 3}, {"new", 10, 1}}});
              }),
              Ids{1});
    EXPECT_EQ(state(*source, 1), (AppState{AppState::Purchased{"new"}}));
    EXPECT_EQ(toldAfter([] { history.setPurchases({}); }), Ids{1});
    // The call above reports app 1, yet its purchase stays known.
    EXPECT_TRUE(state(*source, 1));

    history.setPurchases({{{"mine", 10, 1}, {"theirs", 20, 3}}});
    ui::MainQueue::runFor(0);
    signIn(20);
    // The history holds purchases of both accounts, so the refresh takes the state from app 1 and
    // gives one to app 3.
    EXPECT_EQ(toldAfter([&] { source->refreshData(); }), (Ids{1, 3}));
    EXPECT_FALSE(state(*source, 1));
    EXPECT_TRUE(state(*source, 3));
    signIn({});
    // With nobody signed in, no purchase matches, so app 3 loses its state too.
    EXPECT_EQ(toldAfter([&] { source->refreshData(); }), Ids{3});
    EXPECT_EQ(source->appStates({}).size(), 0);
}

}  // namespace
}  // namespace quellan
