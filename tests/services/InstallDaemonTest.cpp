/*
 * Tests buying, cancelling, updating and listing apps against a daemon that the test controls,
 * with a manual clock instead of real waiting. A test makes requests, runs the main queue for some
 * seconds and compares a text record, in which observer reports and request answers stand in the
 * order they came. There, "7 in 2 at 0.5" means store item 7 in phase 2, half done. The daemon and
 * the library are shared objects, so the destructor empties them for the next test.
 */
#include "platform/services/InstallDaemon.h"

#include "platform/base/Application.h"
#include "platform/base/NotificationCenter.h"
#include "platform/base/Text.h"
#include "platform/base/Workspace.h"
#include "platform/services/SoftwareLibrary.h"
#include "tests/support/ClockedTest.h"

namespace ui {

using Record = std::vector<std::string>;

// Records every call with its time.
class JobRecorder : public Object, public virtual VLDJobManagerObserver {
public:
    explicit JobRecorder(Record& record) : record_(record) {}

    void changedJobs(VLDJobManager&, const VLDJobs& jobs) override { note("changed", jobs); }
    void updatedStateOfJobs(VLDJobManager&, const VLDJobs& jobs) override { note("state", jobs); }
    void updatedProgressOfJobs(VLDJobManager&, const VLDJobs& jobs) override { note("progress", jobs); }
    void completedJobs(VLDJobManager&, const VLDJobs& jobs) override { note("completed", jobs); }

private:
    // Writes one line for each report, however many jobs it has, such as "0.0 changed 7 in 2 at
    // 0.0". One decimal is kept, so a third shows as 0.3.
    void note(const std::string& report, const VLDJobs& jobs) {
        std::string line = fixedText(MainQueue::clock()->time(), 1) + " " + report;
        for (const auto& job : jobs) {
            line += " " + std::to_string(job.storeItemID) + " in " + std::to_string(job.phase) + " at " +
                    fixedText(job.percentComplete, 1);
        }
        record_.push_back(line);
    }

    // Belongs to the fixture, which declares it before the recorder so that it is destroyed after
    // it.
    Record& record_;
};

class InstallDaemonTest : public ClockedTest {
protected:
    InstallDaemonTest() {
        daemon.setEntitled(true);
        manager->addObserver(recorder);
    }
    ~InstallDaemonTest() override {
        // Replacing the jobs can still report to the recorder. Its record exists at this point,
        // because members are destroyed after the destructor's body.
        daemon.setJobs({});
        daemon.setUpdates({});
        // Loops over a copy, because remove() changes the installed items. Each item needs a
        // bundle ID, as it is dereferenced unchecked.
        for (const auto& item : SoftwareLibrary::Items(SoftwareLibrary::shared().installed())) {
            SoftwareLibrary::shared().remove(*item.bundleId);
        }
    }

    // Makes an answer callback that records the request's name and outcome. The error is read only
    // on failure, so it may be null on success.
    auto note(std::string request) {
        return [this, request](bool success, const Ref<Error>& error) {
            record.push_back(request + (success ? " done" : " failed: " + error->description()));
        };
    }

    void buy(int64_t id, std::optional<std::string> bundleId = {}) {
        auto purchase = VLDPurchase::create();
        // A failed assertion leaves only this helper, and the test itself goes on.
        ASSERT_TRUE(purchase);
        purchase->itemID = id;
        purchase->bundleID = std::move(bundleId);
        VLDPurchaseRequest{{*purchase}}.start(note("purchase"));
    }

    VLDJobs jobs() const {
        VLDJobs jobs;
        manager->jobs([&](const std::optional<VLDJobs>& answer) { jobs = answer.value(); });
        // The answer comes through the main queue. Running it for 0 seconds delivers what is due
        // without moving the clock, so asking does not advance a download.
        MainQueue::runFor(0);
        return jobs;
    }

    // Empties the record as it returns it, so each check covers only what came after the previous
    // call.
    Record told() { return std::exchange(record, {}); }

    InstallDaemon& daemon = InstallDaemon::shared();
    Record record;
    const Ref<JobRecorder> recorder = make<JobRecorder>(record);
    const Ref<VLDJobManager> manager = make<VLDJobManager>();
};

TEST_F(InstallDaemonTest, APurchaseIsDownloadedInThreeSecondsAndThenInstalled) {
    auto registered = NotificationCenter::system().observe(
        Application::registered, [&](const Notification&) { record.push_back("registered"); });
    buy(7, "com.example.seven");
    EXPECT_EQ(told(), Record{});
    MainQueue::runFor(0);
    EXPECT_EQ(told(), (Record{"0.0 changed 7 in 2 at 0.0", "purchase done"}));

    buy(7);  // already downloading
    MainQueue::runFor(1.5);
    EXPECT_EQ(jobs().size(), 1u);
    // The 16 entries are the answer to the second purchase and 15 progress reports, one for each
    // tenth of a second. Half of the three seconds have passed, hence 0.5.
    Record reports = told();
    EXPECT_EQ(reports.size(), 16u);
    EXPECT_EQ(reports.back(), "1.5 progress 7 in 2 at 0.5");

    // At 2.9 seconds nothing is installed. At 3.0 the app is registered and in the library, but
    // its job stays in phase 5 and completes only at 3.1.
    MainQueue::runFor(1.4);
    EXPECT_TRUE(SoftwareLibrary::shared().installed().empty());
    told();
    MainQueue::runFor(0.1);
    EXPECT_EQ(told(), (Record{"3.0 state 7 in 5 at 1.0", "registered"}));
    EXPECT_EQ(SoftwareLibrary::shared().installed(), (SoftwareLibrary::Items{{"com.example.seven", 7}}));
    MainQueue::runFor(10);
    EXPECT_EQ(told(), Record{"3.1 completed 7 in 4 at 1.0"});
    EXPECT_TRUE(jobs().empty());
}

TEST_F(InstallDaemonTest, OnlyADownloadCanBeCancelled) {
    buy(1);
    MainQueue::runFor(2);
    buy(2);
    MainQueue::runFor(1);
    // At 3.0 seconds job 1 has finished its download, while job 2, bought at 2.0, is a third done.
    VLDJobs under = jobs();
    ASSERT_EQ(under.size(), 2u);
    told();
    manager->cancel({under[0].persistentID}, note("cancel the installed one"));
    manager->cancel({under[1].persistentID}, note("cancel"));
    manager->cancel({under[1].persistentID}, note("cancel again"));
    MainQueue::runFor(5);
    const std::string refused = " failed: Some of these jobs were not downloading and could not be cancelled";
    // Job 2 is reported as completed before its cancellation is answered. The repeated request is
    // refused, as the job is no longer downloading.
    EXPECT_EQ(told(), (Record{"cancel the installed one" + refused, "3.0 completed 2 in 3 at 0.3", "cancel done",
                              "cancel again" + refused, "3.1 completed 1 in 4 at 1.0"}));
    ASSERT_EQ(SoftwareLibrary::shared().installed().size(), 1u);
    EXPECT_EQ(SoftwareLibrary::shared().installed().front().storeItemId, 1);
}

TEST_F(InstallDaemonTest, AnInvalidatedManagerReportsNothingMoreButStillAnswers) {
    // This manager stays alive without an observer, so a report it still made would show up in the
    // final record.
    auto other = make<VLDJobManager>();
    other->addObserver(recorder);
    other->removeObserver(recorder);
    buy(1);
    MainQueue::runFor(0.1);
    int64_t id = jobs().front().persistentID;
    told();
    manager->cancel({id}, note("cancel"));
    // A cancelled download is otherwise reported as completed too. After this call only the answer
    // to the request is left.
    manager->invalidate();
    MainQueue::runFor(5);
    EXPECT_EQ(told(), Record{"cancel done"});
}

TEST_F(InstallDaemonTest, RequestsFailInTheOrderOfFailNext) {
    using Request = InstallDaemon::Request;
    // Each error waits for the next request of its own kind. The reload therefore gets "offline",
    // although that was set last, and the second purchase succeeds.
    daemon.failNext(Request::purchase, make<Error>("no money"));
    daemon.failNext(Request::systemApp, make<Error>("no such app"));
    daemon.failNext(Request::reload, make<Error>("offline"));
    buy(1);
    // The store and the app request are temporaries, gone before the queue runs, yet their
    // callbacks are still called.
    VLDSoftwareUpdatesStore().reloadFromServer([&](const auto& updates, const Ref<Error>& error) {
        record.push_back((updates ? "reloaded " : "not reloaded: ") + error->description());
    });
    VLDSystemAppRequest{"com.example.notes", 3}.start(
        [&](const Ref<Error>& error) { record.push_back(error->description()); });
    buy(2);
    MainQueue::runFor(0);
    EXPECT_EQ(told(), (Record{"purchase failed: no money", "not reloaded: offline", "no such app",
                              "0.0 changed 2 in 2 at 0.0", "purchase done"}));

    // The destructor does not restore this; the constructor of the next test does.
    daemon.setEntitled(false);
    EXPECT_FALSE(VLDPurchase::create());
    VLDSoftwareUpdatesStore().updates([&](const auto& updates) { EXPECT_FALSE(updates); });
    VLDSoftwareUpdatesStore().updateAll(note("update"));
    MainQueue::runFor(0);
    EXPECT_EQ(told(), Record{"update failed: This app may not install others: call InstallDaemon::setEntitled(true)"});
}

TEST_F(InstallDaemonTest, UpdatesLeaveTheListWhenTheyAreInstalled) {
    SoftwareLibrary::shared().install({"com.example.one", 1, {}, false, true});
    auto changes = NotificationCenter::main().observe(
        VLDSoftwareUpdatesStore::didChange, [&](const Notification&) { record.push_back("updates changed"); });
    const VLDSoftwareUpdate one{1, 0, "one"}, prohibited{2, 1, "two"}, three{3, 4, "three"};
    daemon.setUpdates({one, prohibited});
    daemon.setUpdatesOnServer({one, prohibited, three});
    VLDSoftwareUpdatesStore store;
    store.updates([&](const auto& updates) { EXPECT_EQ(updates, (VLDSoftwareUpdates{one, prohibited})); });
    // updateAll() leaves out the prohibited update. The second call, made inside the answer to the
    // reload, starts only item 3, because item 1 is already downloading.
    store.updateAll(note("update"));
    store.reloadFromServer([&](const auto& updates, const Ref<Error>&) {
        EXPECT_EQ(updates, (VLDSoftwareUpdates{one, prohibited, three}));
        store.updateAll(note("second update"));
    });
    MainQueue::runFor(0);
    // The first change comes from setUpdates() and the second from the reload. Setting the updates
    // on the server is not reported by itself.
    EXPECT_EQ(told(), (Record{"updates changed", "0.0 changed 1 in 2 at 0.0", "update done", "updates changed",
                              "0.0 changed 3 in 2 at 0.0", "second update done"}));

    MainQueue::runFor(5);
    store.updates([&](const auto& updates) { EXPECT_EQ(updates, VLDSoftwareUpdates{prohibited}); });
    MainQueue::runFor(0);
    EXPECT_EQ(SoftwareLibrary::shared().installed().front(), (SoftwareLibraryItem{"com.example.one", 1}));

    // Removing an app also drops its waiting update, while the prohibited one stays listed.
    daemon.setUpdates({one, prohibited});
    SoftwareLibrary::shared().remove("com.example.one");
    store.updates([&](const auto& updates) { EXPECT_EQ(updates, VLDSoftwareUpdates{prohibited}); });
    MainQueue::runFor(0);
}

TEST_F(InstallDaemonTest, ARemovedSystemAppIsReinstalled) {
    Workspace::shared().setRemovedSystemApp("com.example.notes", true);
    VLDSystemAppRequest{"com.example.notes", 9, true}.start([](const Ref<Error>& error) { EXPECT_FALSE(error); });
    // Longer than the 3.1 seconds that a purchase takes until its job completes.
    MainQueue::runFor(5);
    EXPECT_FALSE(Workspace::shared().removedSystemApp("com.example.notes"));
    EXPECT_EQ(SoftwareLibrary::shared().installed(), (SoftwareLibrary::Items{{"com.example.notes", 9}}));
}

TEST_F(InstallDaemonTest, JobsSetByTheHostAreReportedAndDoNotProgress) {
    buy(1);
    MainQueue::runFor(1);
    told();
    // The new list replaces the old one and is reported at once, without running the queue. Job 1
    // is missing from it, so it is reported as completed in phase 0, together with job 6, which
    // was set as finished and stays in the list.
    daemon.setJobs({{5, VLDJob::downloading, 50, 0.5}, {6, VLDJob::finished, 60, 1}});
    EXPECT_EQ(told(), (Record{"1.0 changed 5 in 2 at 0.5", "1.0 completed 1 in 0 at 0.3 6 in 4 at 1.0"}));
    MainQueue::runFor(5);
    EXPECT_EQ(told(), Record{});
    EXPECT_EQ(jobs().size(), 2u);
}

TEST_F(InstallDaemonTest, TheLibraryListsSomeOrAllApps) {
    auto& library = SoftwareLibrary::shared();
    const SoftwareLibraryItem one{"one", 1}, prohibited{"two", 2, {}, false, false, true};
    library.install(one);
    library.install(prohibited);
    // Counts the answers, because expectations inside a callback that is not called would go
    // unnoticed. It stays 0 until the queue runs, which shows that the library does not answer
    // directly.
    int answers = 0;
    library.items({}, [&](const auto& items, const Ref<Error>&) {
        EXPECT_EQ(items, (SoftwareLibrary::Items{one, prohibited}));
        ++answers;
    });
    library.items(std::vector<int64_t>{2, 3}, [&](const auto& items, const Ref<Error>&) {
        EXPECT_EQ(items, SoftwareLibrary::Items{prohibited});
        ++answers;
    });
    // "two" is installed but prohibited, and "three" is not installed, which leaves "one".
    library.playable({"two", "one", "three"}, [&](const auto& bundleIds, const Ref<Error>&) {
        EXPECT_EQ(bundleIds, std::vector<std::string>{"one"});
        ++answers;
    });
    EXPECT_EQ(answers, 0);
    MainQueue::runFor(0);
    EXPECT_EQ(answers, 3);
}

}  // namespace ui
