/*
 * Checks how the product page grows from a known lockup to the full page, and how the install page
 * leads from installing an app to buying something in it. The product tests answer store requests
 * and compare the view's recorded calls with the item counts per section. The install tests use
 * their own recording view and push app states through a controller, because what a state or a tap
 * does there depends on what happened before it. In both, the presenter must exist and have its
 * view before anything is answered or tapped.
 */
#include "kit/actions/HttpTemplateAction.h"
#include "kit/models/Artwork.h"
#include "kit/models/Badge.h"
#include "kit/models/InAppPurchaseInstallPage.h"
#include "kit/models/InAppPurchaseLockup.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/models/ProductMedia.h"
#include "kit/models/Ratings.h"
#include "kit/presenters/InAppPurchaseInstallPagePresenter.h"
#include "tests/support/PresenterTest.h"

namespace velmora {
namespace {

class ProductPresenterTest : public PresenterTest {
protected:
    // Sets up a page whose sections become header, media, tapToRate and action. The null badge is
    // there to be filtered out, and the two platforms give the media section two items.
    ProductPresenterTest() {
        lockup->tolmId = TolmId(7);
        page->lockup = lockup;
        page->badges = {nullptr, make<Badge>()};
        for (AppPlatform platform : {AppPlatform::phone, AppPlatform::watch}) {
            page->media.push_back(make<ProductMedia>());
            page->media.back()->platform = platform;
        }
        page->developerAction = make<Action>();
        auto tapToRate = make<TapToRate>();
        tapToRate->rateAction = make<HttpTemplateAction>();
        page->shelves = {shelf(ShelfContentType::tapToRate, {tapToRate}),
                         shelf(ShelfContentType::action, {make<Action>()})};
    }

    // Counts a hidden shelf as 0 so that hiding shows up in the result. Sections 0 and 1 are the
    // header and media, not shelves, so they keep their count whatever isShelfHidden returns.
    std::vector<int> items() const {
        std::vector<int> items;
        for (int section = 0; section < presenter->sectionCount(); ++section)
            items.push_back(presenter->isShelfHidden(section) && section > 1 ? 0 : presenter->numberOfItems(section));
        return items;
    }

    const Ref<Lockup> lockup = make<Lockup>();
    const Ref<ProductPage> page = make<ProductPage>();
    // Null until a test presents one; items() dereferences it, so it must be assigned first.
    Ref<ProductPresenter> presenter;
};

TEST_F(ProductPresenterTest, TheRestOfThePageIsInsertedBelowAKnownHeader) {
    presenter = present<ProductPresenter>(store, url("app:/snail-regatta"), lockup);
    presenter->viewDidLoad();
    callsAfterTurn();
    EXPECT_EQ(items(), std::vector{1});
    EXPECT_EQ(presenter->mediaSection(), std::nullopt);
    store->answer(page);
    // The header is already on screen, so sections 1 to 3 are added and section 0 is reloaded with
    // the new data. The tapToRate shelf in section 2 exists but is hidden, which items() reports
    // as 0.
    EXPECT_EQ(callsAfterTurn(), (Calls{"hideRefreshingIndicator", "prepareToDisplay action tapToRate",
                                       "processLockup 7", "loadRemainingSections 1 2 3 reload 0"}));
    EXPECT_EQ(items(), (std::vector{1, 2, 0, 1}));
    auto header = std::get<ProductPageItem::Header>(presenter->item({0, 0})->value);
    EXPECT_EQ(header.badges, std::vector{page->badges[1]}) << "without the null badge";
    // Once the full page is shown, a refresh replaces everything instead of adding sections.
    presenter->refresh();
    store->answer(page);
    EXPECT_EQ(callsAfterTurn().back(), "reloadData");
}

TEST_F(ProductPresenterTest, AFailureIsShownIfOnlyTheHeaderIsKnown) {
    presenter = present<ProductPresenter>(store, url("app:/snail-regatta"), lockup);
    presenter->viewDidLoad();
    store->fail();
    EXPECT_EQ(callsAfterTurn().back(), "showUpdateError Load error: failed");
    presenter->reload(true);
    // A page without a lockup arrives successfully but still counts as a failed load.
    store->answer(make<ProductPage>());
    EXPECT_EQ(callsAfterTurn().back(), "showUpdateError Load error: unreadable (the product has no lockup)");
}

TEST_F(ProductPresenterTest, OnlyOwnersCanRateAndReview) {
    presenter = present<ProductPresenter>(store, url("app:/snail-regatta"), nullptr);
    // Ownership is reported from inside processLockup, before reloadData. The rating shelf is
    // therefore already visible in the first reload, and no separate reloadShelves is recorded.
    view->whenProcessingLockup = [&] { presenter->update(true); };
    presenter->viewDidLoad();
    store->answer(page);
    EXPECT_EQ(callsAfterTurn(), (Calls{"showLoading", "hideLoading", "hideRefreshingIndicator",
                                       "prepareToDisplay action tapToRate", "processLockup 7", "reloadData"}));
    EXPECT_EQ(items(), (std::vector{1, 2, 1, 1}));
    // Ownership was already true, so the first call changes nothing; only the change to false
    // reloads section 2.
    presenter->update(true);
    presenter->update(false);
    EXPECT_EQ(view->takeCalls(), Calls{"reloadShelves 2"});
    EXPECT_EQ(items(), (std::vector{1, 2, 0, 1}));
}

TEST_F(ProductPresenterTest, ATapExpandsThePlatforms) {
    presenter = present<ProductPresenter>(store, url("app:/snail-regatta"), nullptr);
    presenter->viewDidLoad();
    store->answer(page);
    callsAfterTurn();
    // Fetches the item again at each call, because the returned Media is a copy and would not show
    // a later expansion.
    auto media = [&] { return std::get<ProductPageItem::Media>(presenter->item({1, 1})->value); };
    EXPECT_EQ(media().platforms, (std::vector{AppPlatform::phone, AppPlatform::watch}));
    EXPECT_FALSE(media().platformsExpanded);
    presenter->expandPlatforms();
    EXPECT_TRUE(media().platformsExpanded);
    presenter->didSelectDeveloper();
    EXPECT_EQ(view->takeCalls(), (Calls{"reloadSection 1", "perform Action"}));
    // The sender is the lockup that came with the page, since no lockup was passed in at the
    // start.
    EXPECT_EQ(view->lastSender, lockup);
}

class InstallPagePresenterTest : public PresenterTest {
protected:
    // Records the calls that matter as short strings. showPreInstall and showOffer both record
    // just the button text, so the expectations cannot tell them apart, and reloadData leaves no
    // trace.
    struct InstallPage : ui::Object, InAppPurchaseInstallPagePresenterView {
        void showLoading() override { calls.push_back("showLoading"); }
        void hideLoading() override { calls.push_back("hideLoading"); }
        void showUpdateError(const Ref<ui::Error>& error) override { calls.push_back(error->description()); }
        void reloadData() override {}
        // Dereferences the title, so an action performed here must have one; the action() helper
        // sets it.
        void perform(Ref<Action> action, Sender sender) override { calls.push_back("perform " + *action->title); }
        void processPage(const InAppPurchaseInstallPage& page) override { calls.push_back("page"); }
        void showPreInstall(const InstallPageOfferConfiguration& offer) override { calls.push_back(offer.buttonText); }
        void showInstallProgress(double progress, const InstallPageOfferConfiguration&) override {
            // The fraction becomes a whole percentage, so 0.5 is recorded as "progress 50".
            calls.push_back("progress " + std::to_string(int(progress * 100)));
        }
        void showOffer(const InstallPageOfferConfiguration& offer) override { calls.push_back(offer.buttonText); }
        void finish() override { calls.push_back("finish"); }
        // Keeps one handler and ignores the owner, so adding another replaces it. After removal
        // the handler is empty, and calling tap() would throw.
        void addTapHandler(Weak<ui::Object> owner, std::function<void()> handler) override { tap = std::move(handler); }
        void removeTapHandlers(const Weak<ui::Object>& owner) override { tap = nullptr; }

        Calls takeCalls() { return std::exchange(calls, {}); }

        Calls calls;
        std::function<void()> tap;
    };

    // The lockup stands for the purchase and parentLockup for the app that must be installed
    // first. Their button actions have different titles so that the record shows which one was
    // performed.
    InstallPagePresenterTest() {
        page->lockup = make<InAppPurchaseLockup>();
        page->lockup->buttonAction = action("purchase");
        page->lockup->clickAction = action("the app's page");
        page->parentLockup = make<Lockup>();
        page->parentLockup->tolmId = TolmId(7);
        page->parentLockup->buttonAction = action("install");
        page->parentLockup->offerDisplayProperties = make<OfferDisplayProperties>();
        page->parentLockup->offerDisplayProperties->title = "Get";
    }

    static Ref<Action> action(std::string title) {
        auto action = make<Action>();
        action->title = std::move(title);
        return action;
    }
    // The view is set before viewDidLoad so that the first calls reach it. Running the queue for
    // zero time then handles the work that is already waiting.
    void start(const Ref<InAppPurchaseInstallPage>& known) {
        presenter = make<InAppPurchaseInstallPagePresenter>(store, known, url("app:/purchase"), states);
        presenter->setView(installPage);
        presenter->viewDidLoad();
        ui::MainQueue::runFor(0);
    }
    // Uses the id of parentLockup, because the presenter follows the state of the app and not of
    // the purchase.
    void setState(AppState state) { states->setState(TolmId(7), std::move(state)); }

    const Ref<InAppPurchaseInstallPage> page = make<InAppPurchaseInstallPage>();
    // Has no data sources, so states come from setState alone.
    const Ref<AppStateController> states =
        make<AppStateController>(std::vector<Ref<AppStateDataSourceProtocol>>(), AppTransitionRules());
    const Ref<InstallPage> installPage = make<InstallPage>();
    Ref<InAppPurchaseInstallPagePresenter> presenter;
};

TEST_F(InstallPagePresenterTest, AnInstallationFromThisPageContinuesWithThePurchase) {
    start(page);
    EXPECT_EQ(installPage->takeCalls(), (Calls{"page", "Get"}));
    installPage->tap();
    setState({AppState::Waiting()});
    // A tap while the app is waiting records nothing; the installation is not requested twice.
    installPage->tap();
    setState({AppState::Downloading{0.5}});
    // The first tap came from this page, so Openable shows "Buy", performs the purchase and
    // finishes without another tap. Reporting Openable again must not buy a second time.
    setState({AppState::Openable()});
    setState({AppState::Openable()});
    EXPECT_EQ(installPage->takeCalls(),
              (Calls{"perform install", "progress 0", "progress 50", "Buy", "perform purchase", "finish"}));
}

TEST_F(InstallPagePresenterTest, AnInstallationFromElsewhereDoesNotStartThePurchase) {
    start(make<InAppPurchaseInstallPage>());
    EXPECT_EQ(store->asked, Calls{"inAppPurchase app:/purchase"});
    store->answer(page);
    ui::MainQueue::runFor(0);
    // This tap starts an installation that the Unknown state below ends. The wish to buy must end
    // with it, or the later Openable would start the purchase by itself.
    installPage->tap();
    setState({AppState::Waiting()});
    setState({AppState::Unknown()});  // the installation was cancelled
    installPage->takeCalls();
    setState({AppState::Purchased()});
    EXPECT_EQ(installPage->takeCalls(), Calls{"Install"});  // no price, since the app was already bought
    // The app became openable without a tap since the cancellation, so the button changes but the
    // purchase waits for the user.
    setState({AppState::Openable()});
    EXPECT_EQ(installPage->takeCalls(), Calls{"Buy"});
    installPage->tap();
    EXPECT_EQ(installPage->takeCalls(), (Calls{"perform purchase", "finish"}));
}

}  // namespace
}  // namespace velmora
