/*
 * Drives the presenters of the top charts, updates, purchases and account pages with a store whose
 * answers the tests supply and one view that notes what it is told. A test loads a presenter,
 * answers or fails the pending request, gives the main queue a turn and then compares the noted
 * calls, the requests in asked and the resulting rows. Taking the calls empties the record, so an
 * expectation covers what happened since the last take, while asked keeps growing until the test
 * ends.
 */
#include "kit/actions/DialogActions.h"
#include "kit/actions/ExternalUrlAction.h"
#include "kit/base/VLKPurchasesDatabase.h"
#include "kit/models/Artwork.h"
#include "kit/models/Paragraph.h"
#include "kit/presenters/AccountPresenter.h"
#include "kit/presenters/PurchasesPresenter.h"
#include "kit/presenters/TopChartsPagePresenter.h"
#include "kit/presenters/UpdatesPresenter.h"
#include "tests/support/PresenterTest.h"

namespace velmora {
namespace {

// One view implements the interfaces of all four pages, so a single fixture can serve any of these
// presenters. Callbacks become lines of text, which lets one list check their order and arguments
// together.
struct StorePage : RecordingPresenterView,
                   TopChartsPagePresenterView,
                   UpdatesPresenterView,
                   PurchasesPresenterView,
                   AccountPresenterView {
    void didChangeTitle() override { note("didChangeTitle"); }
    void didChangeCategoriesButtonTitle() override { note("didChangeCategoriesButtonTitle"); }
    void didReloadSegmentPresenters(int oldCount, int newCount) override {
        note("segments " + std::to_string(oldCount) + " " + std::to_string(newCount));
    }
    void setUpdateBadgeCount(int count) override { note("badge " + std::to_string(count)); }
    // The answer stays false even after setAuthenticating(true), so the ignored second tap in the
    // sign-in test cannot result from this value.
    bool isAuthenticating() const override { return false; }
    void setAuthenticating(bool isAuthenticating) override { note(isAuthenticating ? "authenticating" : "done"); }
    // This override serves every base that declares reloadSection. The qualified name is needed,
    // because a plain call would reach this override again and never end.
    void reloadSection(int section) override { RecordingPresenterView::reloadSection(section); }
};

class StorePagesTest : public PresenterTest {
protected:
    // Creates a presenter with storePage as its view, and loads it.
    template <class Presenter, class Answer, class... Arguments>
    Ref<Presenter> load(Answer answer, Arguments&&... arguments) {
        auto presenter = make<Presenter>(std::forward<Arguments>(arguments)...);
        presenter->setView(storePage);
        presenter->viewDidLoad();
        // The answer goes to a request that has already been made, so viewDidLoad has to run
        // first.
        store->answer(std::move(answer));
        // Drops the calls noted while loading, so that a test starts with an empty record.
        callsAfterTurn();
        return presenter;
    }
    Calls callsAfterTurn() {
        // Queued work gets its turn before the record is read. A duration of 0 lets no test time
        // pass.
        ui::MainQueue::runFor(0);
        return storePage->takeCalls();
    }

    // A second load in the same test, as in the test of the recovery link, gets this same view and
    // its record.
    const Ref<StorePage> storePage = make<StorePage>();
};

class TopChartsTest : public StorePagesTest {
protected:
    // Builds one segment for each title, with a single shelf of two lockups, hence the two rows
    // expected in section 0. The categories do not depend on the titles: index 0 is Comedy and
    // index 1 is Science, and the tests select them by these numbers.
    static Ref<TopChartsPage> charts(const std::vector<std::string>& titles) {
        auto charts = make<TopChartsPage>();
        for (const auto& title : titles) {
            charts->segments.push_back(
                {title, {}, page({shelf(ShelfContentType::smallLockup, {make<Lockup>(), make<Lockup>()})})});
        }
        charts->categories = {{"Comedy", nullptr, url("app:/comedy")}, {"Science", nullptr, url("app:/science")}};
        return charts;
    }
};

TEST_F(TopChartsTest, ASelectedCategoryKeepsThePresentersOfTheCharts) {
    auto all = charts({"Podcasts", "Episodes"});
    all->selectedSegment = 1;
    // These charts are passed in directly, so loading makes no request and the later list in asked
    // begins with the category.
    auto presenter = make<TopChartsPagePresenter>(store, all, std::nullopt);
    presenter->setView(storePage);
    EXPECT_EQ(presenter->selectedSegmentIndex(), 1);
    presenter->viewDidLoad();
    EXPECT_EQ(callsAfterTurn(), (Calls{"didChangeTitle", "didChangeCategoriesButtonTitle", "segments 0 2"}));
    EXPECT_EQ(presenter->title(), "Top Charts");
    EXPECT_EQ(presenter->categoriesButtonTitle(), "All Categories");
    // Kept to show below that the presenter object itself survives the change of category.
    auto first = presenter->segmentPresenters()[0];
    EXPECT_EQ(first->segmentTitle(), "Podcasts");
    EXPECT_EQ(first->numberOfRows(0), 2);

    presenter->selectCategory(1);
    auto science = charts({"Science"});
    science->selectedCategory = 1;
    store->answer(science);
    // The count falls from 2 to 1: the presenter of the first segment is reused for the new
    // content, and the second is dropped.
    EXPECT_EQ(callsAfterTurn(), (Calls{"showLoading", "hideLoading", "hideRefreshingIndicator", "didChangeTitle",
                                       "didChangeCategoriesButtonTitle", "segments 2 1"}));
    EXPECT_EQ(store->asked, Calls{"topCharts app:/science"});
    EXPECT_EQ(presenter->segmentPresenters(), std::vector{first});
    EXPECT_EQ(first->segmentTitle(), "Science");
    EXPECT_EQ(presenter->categoriesButtonTitle(), "Science");
    // The answer names no selected segment, so the earlier index 1 is not carried over to charts
    // that have only one segment.
    EXPECT_EQ(presenter->selectedSegmentIndex(), -1);
}

TEST_F(TopChartsTest, AFailedCategoryIsNotShownWithThePreviousCharts) {
    // With nullptr for the charts, the presenter has to ask the store for them, which is the first
    // entry expected in asked.
    auto presenter = load<TopChartsPagePresenter>(charts({"Podcasts"}), store, nullptr, std::nullopt);
    // There are only two categories, so index 7 is ignored and leaves no entry in asked.
    presenter->selectCategory(7);
    presenter->selectCategory(0);
    // Charts without segments count as a failed load.
    store->answer(make<TopChartsPage>());
    EXPECT_EQ(callsAfterTurn().back(), "showUpdateError Load error: empty");
    // The reload repeats the request for the category that failed and does not fall back to the
    // charts without a category.
    presenter->reload(true);
    EXPECT_EQ(store->asked, (Calls{"topCharts", "topCharts app:/comedy", "topCharts app:/comedy"}));
}

class UpdatesTest : public StorePagesTest {
protected:
    // Release notes are set because the tests expand them in the list and show them in a dialog.
    static Ref<Lockup> app(int number) {
        auto lockup = make<Lockup>();
        lockup->tolmId = TolmId(number);
        lockup->releaseNotes = make<Paragraph>();
        lockup->releaseNotes->text = {"Fewer bugs"};
        return lockup;
    }
    static Ref<Updates> updates() {
        auto updates = make<Updates>();
        // The null entry must be skipped without leaving a gap: app 2 then has row 1, not row 2,
        // as the expected move from 1.1 shows.
        updates->available = {app(1), nullptr, app(2)};
        updates->recent = {app(3)};
        return updates;
    }

    // Without data sources nothing but the tests sets a state, and no source can replace it.
    const Ref<AppStateController> states =
        make<AppStateController>(std::vector<Ref<AppStateDataSourceProtocol>>(), AppTransitionRules());
};

// Section 1 lists the available updates and section 2 the recent ones. An app changes sections
// once it becomes openable, not while it downloads, and the badge counts the updates that remain.
TEST_F(UpdatesTest, AnUpdatedAppMovesToTheRecentUpdates) {
    auto presenter = load<UpdatesPresenter>(updates(), store, states);
    states->setState(TolmId(2), {AppState::Downloading{0.5}});
    EXPECT_EQ(callsAfterTurn(), Calls{});
    states->setState(TolmId(2), {AppState::Openable()});
    // Setting the same state again must not move the app twice: only one move is expected below.
    states->setState(TolmId(2), {AppState::Openable()});
    EXPECT_EQ(callsAfterTurn(), (Calls{"performUpdates move 1.1 2.0", "badge 1"}));
    // The newly updated app goes in front of app 3, which was in the recent section before.
    EXPECT_EQ(presenter->lockup({2, 0})->tolmId, TolmId(2));
    EXPECT_FALSE(presenter->lockup({1, 1}));
    // This was the last available update, so its section is now empty and loses its title.
    states->setState(TolmId(1), {AppState::Openable()});
    EXPECT_EQ(presenter->title(UpdatesSection::available), std::nullopt);
    EXPECT_EQ(presenter->title(UpdatesSection::recent), "Updated Recently");
}

TEST_F(UpdatesTest, ReleaseNotesExpandInPlaceOrOpenInADialog) {
    auto presenter = load<UpdatesPresenter>(updates(), store, states);
    EXPECT_TRUE(presenter->isReleaseNotesCollapsed({1, 0}));
    // The second argument decides how the notes are shown: true expands them in their row and
    // reloads only that row, while false opens an alert with the full text.
    presenter->didTapMoreReleaseNotes({1, 0}, true);
    EXPECT_FALSE(presenter->isReleaseNotesCollapsed({1, 0}));
    EXPECT_EQ(storePage->takeCalls(), Calls{"performUpdates reload 1.0"});
    presenter->didTapMoreReleaseNotes({1, 1}, false);
    EXPECT_EQ(ui::as<AlertAction>(storePage->lastAction)->message, "Fewer bugs");
    // Section 0 holds the row that leads to the purchases.
    presenter->didSelectItem({0, 0});
    EXPECT_EQ(ui::as<FlowAction>(storePage->lastAction)->page, FlowPage::purchases);
}

TEST_F(StorePagesTest, PurchasesAreShownAsSmallLockups) {
    // Only one lockup is left of these three shelves: the artwork in the first shelf, the null
    // shelf and the artwork shelf are all passed over. The large shelf is also shown with small
    // lockups.
    auto presenter =
        load<PurchasesPresenter>(page({shelf(ShelfContentType::largeLockup, {make<Lockup>(), make<Artwork>()}), nullptr,
                                       shelf(ShelfContentType::artwork, {make<Artwork>()})}),
                                 store);
    EXPECT_EQ(presenter->sectionCount(), 1);
    EXPECT_EQ(presenter->contentType(0), ShelfContentType::smallLockup);
    EXPECT_EQ(presenter->numberOfRows(0), 1);

    VLKPurchasesDatabase::shared().setPurchases(VLKPurchasesDatabase::Purchases());  // triggers a reload
    // Changing the purchases has made the presenter ask again, so a request is waiting for this
    // answer. Its two lockups replace the single row.
    store->answer(page({shelf(ShelfContentType::smallLockup, {make<Lockup>(), make<Lockup>()})}));
    callsAfterTurn();
    EXPECT_EQ(presenter->numberOfRows(0), 2);
}

TEST_F(StorePagesTest, AnEmptyShelfOfPurchasesIsNoFaultOfTheStore) {
    // Capturing starts before the load, so that a message logged while the answer is handled would
    // be seen as well.
    ui::OutputCapture output;
    auto presenter = load<PurchasesPresenter>(page({shelf(ShelfContentType::smallLockup, {})}), store);
    EXPECT_TRUE(presenter->isNothingBought());
    EXPECT_EQ(output.logged(), Calls());
}

class AccountTest : public StorePagesTest {
protected:
    static Ref<Account> account() {
        auto account = make<Account>();
        account->name = "Robin";
        account->rows = {{"Purchased", make<Action>()}};
        return account;
    }
    // Flattens all sections into one list. A row without a title appears as "none" instead of
    // vanishing, so the size of the list is the number of rows.
    static Calls titles(const AccountPresenter& presenter) {
        Calls titles;
        for (int section = 0; section < presenter.sectionCount(); ++section) {
            for (int row = 0; row < presenter.numberOfRows(section); ++row)
                titles.push_back(presenter.title({section, row}).value_or("none"));
        }
        return titles;
    }
};

TEST_F(AccountTest, TheUserCanSignInAndOut) {
    ui::OutputCapture output;
    // A null account means that nobody is signed in. Section 0 then holds the two fields and
    // section 1 the button.
    auto presenter = load<AccountPresenter>(Ref<Account>(), "app:/recovery", store);
    EXPECT_EQ(titles(*presenter), (Calls{"Name", "Password", "Sign In"}));
    // Neither field is filled yet, so this tap sends no request.
    presenter->didSelectItem({1, 0});
    presenter->accountNameDidChange("robin");
    EXPECT_EQ(storePage->takeCalls(), Calls{});
    // Only now are both fields filled, and the section of the button is reloaded because the
    // button can be used.
    presenter->passwordDidChange("secret");
    EXPECT_EQ(storePage->takeCalls(), Calls{"reloadSection 1"});

    presenter->didSelectItem({1, 0});
    // The first sign-in is still under way, so this tap is ignored; asked has one request for the
    // two taps.
    presenter->didSelectItem({1, 0});
    EXPECT_TRUE(presenter->isActionHighlighted());
    store->fail(LoadError::Kind::signInRequired);
    EXPECT_EQ(callsAfterTurn(), (Calls{"hideRefreshingIndicator", "authenticating", "reloadSection 1", "done",
                                       "reloadSection 1", "reloadData"}));
    EXPECT_TRUE(presenter->footerText(0));
    presenter->didSelectItem({1, 0});
    // The message of such an error becomes the footer below the fields.
    store->fail(make<ui::Error>("locked", "This account is locked."));
    callsAfterTurn();
    EXPECT_EQ(presenter->footerText(0), "This account is locked.");

    presenter->didSelectItem({1, 0});
    store->answer(account());
    callsAfterTurn();
    EXPECT_EQ(titles(*presenter), (Calls{"Robin", "Purchased", "Sign Out"}));
    // The password is forgotten after a successful sign-in.
    EXPECT_EQ(presenter->password(), std::nullopt);
    EXPECT_FALSE(presenter->footerText(2));
    presenter->didSelectItem({2, 0});
    // A failed sign-out keeps the account on the page and explains itself in the footer of section
    // 2.
    store->fail(LoadError::Kind::failed);
    callsAfterTurn();
    EXPECT_EQ(titles(*presenter), (Calls{"Robin", "Purchased", "Sign Out"}));
    EXPECT_TRUE(presenter->footerText(2));

    presenter->didSelectItem({2, 0});
    store->answer(Done());
    callsAfterTurn();
    EXPECT_EQ(titles(*presenter).size(), 3u);
    // The three taps that were not ignored give three sign-ins, and signing out is asked twice
    // because its first attempt failed.
    EXPECT_EQ(store->asked, (Calls{"account", "signIn robin secret", "signIn robin secret", "signIn robin secret",
                                   "signOut", "signOut"}));
    // The password may be sent to the store but must not appear in a line of the log.
    for (const auto& line : output.logged()) EXPECT_EQ(line.find("secret"), std::string::npos);
}

TEST_F(AccountTest, TheFooterLinksToThePasswordRecovery) {
    auto presenter = load<AccountPresenter>(Ref<Account>(), "app:/recovery", store);
    EXPECT_TRUE(presenter->footerText(1));
    presenter->didSelectFooterLink({1, 0});
    EXPECT_EQ(ui::as<ExternalUrlAction>(storePage->lastAction)->url, url("app:/recovery"));
    // Without a recovery address there is nothing to link to, so the section has no footer.
    EXPECT_FALSE(load<AccountPresenter>(Ref<Account>(), std::nullopt, store)->footerText(1));
}

}  // namespace
}  // namespace velmora
