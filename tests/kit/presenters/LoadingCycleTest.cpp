/*
 * Runs the same loading scenarios against three presenters: a store page, a URL that resolves to
 * an action, and a library list. Each scenario starts or repeats a load, settles the pending
 * request by hand and compares the calls that reached the recording view. Results are handled on a
 * later turn of the main queue, so view->takeCalls() reads what happened at once and
 * callsAfterTurn() what follows when the queue has run. The view is replaced for each subject,
 * while the store and its list of requests are shared by all subjects of a test.
 */
#include <thread>

#include "kit/models/Artwork.h"
#include "kit/models/Lockup.h"
#include "kit/presenters/LoadingPagePresenter.h"
#include "kit/presenters/PagePresenter.h"
#include "tests/support/PresenterTest.h"
#include "tests/support/StationList.h"

namespace velmora {
namespace {

using Stations = std::vector<Ref<StationDetail>>;

class LoadingCycleTest : public PresenterTest {
protected:
    // A presenter with two possible results of its request.
    struct Subject {
        Ref<LoadingCycle> presenter;
        // Refers to the store or library of the fixture, so a subject must not outlive the test.
        // The lambdas below capture the fixture too, and none of them holds the presenter, which
        // lets a test destroy it by clearing the field above.
        ManualRequests& provider;
        // The number is the index of the request to settle. Tests pass -1, which becomes the
        // largest size_t, for the newest one: after storePage() has left a request in the store,
        // -1 still reaches the later request of unresolvedUrl().
        std::function<void(size_t number)> answer, answerNothing;
        // Both lists leave out the two calls that end the loading indicators; afterLoading() puts
        // them in front.
        Calls contentCalls;
        Calls callsForNothing;
    };

    Subject storePage() {
        auto presenter = present<PagePresenter>(store, nullptr, url("app:/page"));
        return {presenter,
                *store,
                [this](size_t number) {
                    auto artwork = make<Artwork>();
                    artwork->width = artwork->height = 1;
                    store->answer(page({shelf(ShelfContentType::artwork, {artwork})}), number);
                },
                [this](size_t number) { store->answer(page({}), number); },
                {"prepareToDisplay artwork", "configure", "reloadData"},
                {"showUpdateError Load error: empty (app:/page)"}};
    }
    Subject unresolvedUrl() {
        auto presenter = present<LoadingPagePresenter>(store, url("app:/what"), true);
        return {presenter,
                *store,
                [this](size_t number) { store->answer<Ref<Action>>(make<FlowAction>(FlowPage::page), number); },
                [this](size_t number) { store->answer<Ref<Action>>(nullptr, number); },
                {"perform FlowAction"},
                {"showUpdateError Load error: unreadable (the result is null)"}};
    }
    Subject libraryList() {
        auto presenter = present<StationList>(library);
        Calls content = {"prepareToDisplay editableAction", "reloadData"};
        return {presenter,
                *library,
                [this](size_t number) {
                    // The null item does not stop the list from being shown, but it adds one line
                    // to the log, which AFailureDoesNotReplaceContent counts.
                    library->answer(Stations{make<StationDetail>(), nullptr}, number);
                },
                [this](size_t number) { library->answer(Stations(), number); },
                content,
                content};
    }

    void forEachSubject(const std::function<void(Subject)>& test) {
        using Maker = Subject (LoadingCycleTest::*)();
        for (Maker maker : std::initializer_list<Maker>{&LoadingCycleTest::storePage, &LoadingCycleTest::unresolvedUrl,
                                                        &LoadingCycleTest::libraryList}) {
            // Each subject needs a fresh view, made before its presenter: a test may have set the
            // member to null, and calls left over from the former subject would spoil the next
            // comparison.
            view = make<RecordingPresenterView>();
            Subject subject = (this->*maker)();
            // Names the failing subject in messages. It has to read the presenter before the
            // subject is moved into the test.
            SCOPED_TRACE(ui::className(subject.presenter));
            test(std::move(subject));
        }
    }

    // Takes the list by value, so the subject's own list stays unchanged. For example
    // {"reloadData"} becomes {"hideLoading", "hideRefreshingIndicator", "reloadData"}.
    static Calls afterLoading(Calls calls) {
        calls.insert(calls.begin(), {"hideLoading", "hideRefreshingIndicator"});
        return calls;
    }
};

TEST_F(LoadingCycleTest, LoadedContentIsShown) {
    forEachSubject([&](Subject subject) {
        subject.presenter->reload(true);  // no-op before viewDidLoad()
        EXPECT_EQ(callsAfterTurn(), Calls{});
        subject.presenter->viewDidLoad();
        EXPECT_EQ(view->takeCalls(), Calls{"showLoading"});
        EXPECT_TRUE(subject.presenter->isLoading());
        subject.answer(-1);
        // The answer alone must not touch the view; its effects wait for the next turn of the
        // queue.
        EXPECT_EQ(view->takeCalls(), Calls{});
        EXPECT_EQ(callsAfterTurn(), afterLoading(subject.contentCalls));
        EXPECT_FALSE(subject.presenter->isLoading());
    });
}

TEST_F(LoadingCycleTest, AnEmptyResultIsOnlyValidForALibraryList) {
    forEachSubject([&](Subject subject) {
        subject.presenter->viewDidLoad();
        view->takeCalls();
        subject.answerNothing(-1);
        EXPECT_EQ(callsAfterTurn(), afterLoading(subject.callsForNothing));
    });
}

TEST_F(LoadingCycleTest, FaultsThatOnlyThePresenterFindsAreLogged) {
    forEachSubject([&](Subject subject) {
        // A new capture for each subject keeps the lines of the former one out of the comparison.
        ui::OutputCapture output;
        subject.presenter->viewDidLoad();
        subject.answerNothing(-1);
        // The expected log line is built from the last view call. "showUpdateError Load error:
        // empty (app:/page)" gives "Error: Could not load a page, reason: Load error: empty
        // (app:/page)". The library list ends with "reloadData", so its expected log stays empty.
        std::string last = callsAfterTurn().back(), shown = "showUpdateError ";
        Calls lines;
        if (last.starts_with(shown)) lines = {"Error: Could not load a page, reason: " + last.substr(shown.size())};
        EXPECT_EQ(output.logged(), lines);
    });
}

TEST_F(LoadingCycleTest, AUrlThatLeadsToItselfIsAnError) {
    ui::OutputCapture output;
    Subject subject = unresolvedUrl();
    subject.presenter->viewDidLoad();
    view->takeCalls();
    // The answer is again an unknown page at the URL that was just resolved, so following it would
    // ask the same question forever.
    store->answer<Ref<Action>>(make<FlowAction>(FlowPage::unknown, url("app:/what")));
    std::string error = "Load error: unreadable (app:/what leads to itself)";
    EXPECT_EQ(callsAfterTurn(), afterLoading({"showUpdateError " + error}));
    EXPECT_EQ(output.logged(), Calls{"Error: Could not load a page, reason: " + error});

    subject.presenter->refresh();
    view->takeCalls();
    // With a different URL the same kind of action is no loop and is performed, even after the
    // earlier error.
    store->answer<Ref<Action>>(make<FlowAction>(FlowPage::unknown, url("app:/other")));
    EXPECT_EQ(callsAfterTurn(), afterLoading({"perform FlowAction"}));
}

TEST_F(LoadingCycleTest, AnErrorIsShownUntilTheNextLoadOfAnyKind) {
    forEachSubject([&](Subject subject) {
        subject.presenter->viewDidLoad();
        subject.provider.fail();
        view->takeCalls();
        EXPECT_EQ(callsAfterTurn(), afterLoading({"showUpdateError Load error: failed"}));
        subject.presenter->refresh();
        // There is no content behind the error, so even refresh() shows the full loading
        // indicator. With content it shows nothing, as AFailureDoesNotReplaceContent checks.
        EXPECT_EQ(view->takeCalls(), Calls{"showLoading"});
        subject.provider.fail(LoadError::Kind::offline);
        EXPECT_EQ(callsAfterTurn(), afterLoading({"showUpdateError Load error: offline"}));
        subject.presenter->reload(true);
        EXPECT_EQ(view->takeCalls(), Calls{"showLoading"});
        subject.answer(-1);
        EXPECT_EQ(callsAfterTurn(), afterLoading(subject.contentCalls));
    });
}

TEST_F(LoadingCycleTest, OnlyTheNewestLoadIsUsed) {
    forEachSubject([&](Subject subject) {
        // The store still lists the requests of earlier subjects, so indices count from here:
        // first is viewDidLoad(), first + 1 is reload() and first + 2 is refresh().
        size_t first = subject.provider.asked.size();
        subject.presenter->viewDidLoad();
        subject.presenter->reload(true);
        subject.presenter->refresh();
        // Three loads have started, but the indicator was already visible after the first, so it
        // is shown once.
        EXPECT_EQ(view->takeCalls(), Calls{"showLoading"});
        // The failure of a superseded request must neither show an error nor hide the indicator,
        // because the newest load is still running.
        subject.provider.fail(LoadError::Kind::failed, first);
        EXPECT_EQ(callsAfterTurn(), Calls{});
        subject.answer(first + 2);
        EXPECT_EQ(callsAfterTurn(), afterLoading(subject.contentCalls));
        // A late answer to an older request must not replace the content that is already shown.
        subject.answerNothing(first + 1);
        EXPECT_EQ(callsAfterTurn(), Calls{});
    });
}

TEST_F(LoadingCycleTest, AFailureDoesNotReplaceContent) {
    // Declared outside the loop, so it collects the lines of all three subjects for the count at
    // the end.
    ui::OutputCapture output;
    forEachSubject([&](Subject subject) {
        subject.presenter->viewDidLoad();
        subject.answer(-1);
        callsAfterTurn();
        subject.presenter->refresh();
        EXPECT_EQ(view->takeCalls(), Calls{});
        subject.provider.fail();
        EXPECT_EQ(callsAfterTurn(), Calls{"hideRefreshingIndicator"});
        subject.presenter->reload(true);
        subject.provider.fail();
        EXPECT_EQ(callsAfterTurn(), (Calls{"showLoading", "hideLoading", "hideRefreshingIndicator"}));
    });
    EXPECT_EQ(output.logged().size(), 7u);  // six failures, and the null item in a list
}

TEST_F(LoadingCycleTest, AResultFromAnotherThreadIsShownOnce) {
    forEachSubject([&](Subject subject) {
        subject.presenter->viewDidLoad();
        view->takeCalls();
        // Joining before the queue runs means that all three attempts to settle the request are
        // over by then. The first one wins, and the empty result and the failure after it are
        // ignored.
        std::jthread([&] {
            subject.answer(-1);
            subject.answerNothing(-1);
            subject.provider.fail();
        }).join();
        EXPECT_EQ(callsAfterTurn(), afterLoading(subject.contentCalls));
        EXPECT_EQ(callsAfterTurn(), Calls{});
    });
}

TEST_F(LoadingCycleTest, NothingHappensAfterPageOrPresenterWereDestroyed) {
    forEachSubject([&](Subject subject) {
        subject.presenter->viewDidLoad();
        // The fixture gives up its reference, and the weak one then fails to lock, which shows
        // that neither the presenter nor the running load keeps the page alive.
        Weak<RecordingPresenterView> page = std::exchange(view, nullptr);
        EXPECT_FALSE(page.lock());
        subject.answer(-1);
        // Runs the queue directly, as there is no view left to take calls from.
        ui::MainQueue::runFor(0);
    });
    forEachSubject([&](Subject subject) {
        subject.presenter->viewDidLoad();
        view->takeCalls();
        // The subject held the last strong reference, so a pending request must not own its
        // presenter.
        Weak<LoadingCycle> presenter = std::exchange(subject.presenter, nullptr);
        EXPECT_FALSE(presenter.lock());
        subject.answer(-1);
        EXPECT_EQ(callsAfterTurn(), Calls{});
    });
}

TEST_F(LoadingCycleTest, APageThatLoadsItsViewAgainShowsTheExistingContent) {
    forEachSubject([&](Subject subject) {
        subject.presenter->viewDidLoad();
        subject.answer(-1);
        callsAfterTurn();
        size_t requests = subject.provider.asked.size();
        subject.presenter->viewDidLoad();
        // The page and the list expect several calls, the resolved URL only "perform FlowAction",
        // so the size tells content that can be shown again from an action that is done.
        bool hasItems = subject.contentCalls.size() > 1;
        // The first content call is made within viewDidLoad(), and the whole sequence, including
        // that call, follows on the next turn.
        EXPECT_EQ(view->takeCalls(), hasItems ? Calls{subject.contentCalls[0]} : Calls{});
        EXPECT_EQ(callsAfterTurn(), hasItems ? subject.contentCalls : Calls{});  // an action is not performed again
        EXPECT_EQ(subject.provider.asked.size(), requests);
    });
}

TEST_F(LoadingCycleTest, ANullResultCanBeValidAndALoadCanBeCancelled) {
    struct Offer : LoadingCycle {
        explicit Offer(Ref<ManualStore> store) : store(std::move(store)) {}
        using LoadingCycle::cancelLoad;
        using LoadingCycle::setView;
        Load load() override {
            // With orNothing() a null result reaches the handler, whereas the null answer of
            // unresolvedUrl() ends in an error.
            return Load::orNothing(store->resolve(url("app:/offer"), false),
                                   [this](const Ref<Action>& action) { isOffered = bool(action); });
        }

        const Ref<ManualStore> store;
        // Has three states: empty until a result arrives, then false for a null action and true
        // for a real one.
        std::optional<bool> isOffered;
    };
    auto offer = make<Offer>(store);
    offer->setView(view);
    // Without a running load this has no effect: the calls expected below begin with
    // "showLoading", not with a hide call.
    offer->cancelLoad();
    offer->viewDidLoad();
    offer->cancelLoad();
    EXPECT_EQ(view->takeCalls(), (Calls{"showLoading", "hideLoading", "hideRefreshingIndicator"}));
    EXPECT_FALSE(offer->isLoading());
    // The request was cancelled, so its answer must not reach the handler or the view.
    store->answer(Ref<Action>(make<FlowAction>(FlowPage::page)));
    EXPECT_EQ(callsAfterTurn(), Calls{});

    offer->reload(false);
    store->answer(Ref<Action>());
    EXPECT_EQ(callsAfterTurn(), (Calls{"showLoading", "hideLoading", "hideRefreshingIndicator", "reloadData"}));
    EXPECT_EQ(offer->isOffered, false);
}

}  // namespace
}  // namespace velmora
