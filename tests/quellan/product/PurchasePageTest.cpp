/*
 * Plays through the page that installs an app in order to buy something inside it. The fixture
 * builds a purchase with its parent app, a store that answers on demand and states that the tests
 * change by hand. A test presents `page` from `root`, answers the store, taps the offer button and
 * then moves the app through its states, while the runner of `root` receives the actions. The
 * action of the parent comes first, and that of the purchase follows once the app can be opened.
 */
#include "kit/models/InAppPurchaseInstallPage.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/AlertController.h"
#include "platform/text/TextMeasure.h"
#include "quellan/product/InAppPurchaseInstallPageViewController.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualStore.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

// A purchase inside a free app that is not installed.
struct PurchasePageTest : ui::WindowTest {
    PurchasePageTest() {
        purchase->lockup = make<InAppPurchaseLockup>();
        purchase->lockup->title = "The Root Cellar";
        purchase->lockup->clickAction = make<Action>();
        // Both fields refer to the same object, so whatever is set on the parent below is seen
        // through either of them.
        purchase->parentLockup = purchase->lockup->parent = make<Lockup>();
        // The tests pass the same id to `setState`, which connects the state of the app to this
        // page.
        purchase->parentLockup->tolmId = TolmId(7);
        purchase->parentLockup->title = "Grumpy Vegetables";
        purchase->parentLockup->buttonAction = make<Action>();
        purchase->parentLockup->offerDisplayProperties = make<OfferDisplayProperties>();
        purchase->parentLockup->offerDisplayProperties->title = "Get";
        purchase->parentLockup->offerDisplayProperties->isFree = true;
        window->setRootViewController(root);
        settle();
    }

    const Ref<InAppPurchaseInstallPage> purchase = make<InAppPurchaseInstallPage>();
    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<AppStateController> states =
        make<AppStateController>(std::vector<Ref<AppStateDataSourceProtocol>>(), AppTransitionRules());
    // Shares `states` with the tests, so a state set there reaches the open page.
    const Ref<InAppPurchaseInstallPagePresenter> presenter =
        make<InAppPurchaseInstallPagePresenter>(store, nullptr, *ui::Url::parse("store:/purchase"), states);
    const Ref<InAppPurchaseInstallPageViewController> page = make<InAppPurchaseInstallPageViewController>(
        presenter, make<ArtworkLoader>(ClientConfiguration{.store = store}));
    const Ref<ActionPage> root = make<ActionPage>();
};

TEST_F(PurchasePageTest, ATapInstallsTheAppAndThenStartsThePurchase) {
    root->present(page, false);
    settle();
    // The store has not answered yet, so the loading shield still covers the page.
    EXPECT_TRUE(ui::as<LoadingShieldView>(page->overlayView()));
    store->answer(purchase);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(page->headerView()->titleLabel().text(), "The Root Cellar");
    EXPECT_EQ(page->headerView()->subtitleLabel().text(), "for Grumpy Vegetables");
    EXPECT_EQ(page->headerView()->frame().y, page->view().safeAreaFrame().y);  // no space is reserved for a banner
    const OfferButton& button = *page->offerView()->offerButton();
    EXPECT_LE(page->offerView()->frame().maxY(), page->view().bounds().maxY() + 20);
    tap(button);
    // The app is not installed, so the tap performs the action of the parent app, and the purchase
    // has not been started.
    EXPECT_EQ(root->runner->performed, std::vector{purchase->parentLockup->buttonAction});

    states->setState(TolmId(7), {AppState::Downloading{0.5}});
    ui::MainQueue::runFor(1);
    ASSERT_TRUE(page->offerView()->progressView());
    // Nobody taps again: the change to an app that can be opened starts the purchase by itself and
    // then closes the page.
    states->setState(TolmId(7), {AppState::Openable()});
    ui::MainQueue::runFor(1);
    EXPECT_EQ(root->runner->performed.back(), purchase->lockup->clickAction);
    EXPECT_FALSE(root->presentedViewController());
}

TEST_F(PurchasePageTest, TheButtonCanBeReachedOnSmallScreens) {
    // A small screen and the largest text size together make the content higher than the page,
    // which the first check on the button confirms.
    ui::Screen::main().setBounds({0, 0, 320, 480});
    ui::ContentSizePreference::shared().setCategory(ui::ContentSizeCategory::accessibilityExtraExtraExtraLarge);
    purchase->bannerMessage = "Bought inside the app.";
    root->present(page, false);
    settle();
    store->answer(purchase);
    ui::MainQueue::runFor(1);
    // Converts the button's bounds to the view of the page, so the result follows the scrolling,
    // which the button's own frame might not.
    auto place = [&] {
        const ui::View& button = *page->offerView()->offerButton();
        return convertRect(button.bounds(), &button, &page->view());
    };
    EXPECT_GT(place().maxY(), page->view().bounds().height);
    const ui::Label& sentence = *page->offerView()->subtitleLabel();
    // Measures the text at the width the label really has, so a label that cuts off its last lines
    // fails here.
    EXPECT_GE(sentence.frame().height, ui::textSize(*sentence.text(), sentence.font(), sentence.frame().width).height);
    // Each drag moves by 390 points, and two of them make sure that the end is reached. The time
    // after each one lets the scrolling come to rest before the next touch.
    drag({160, 400}, {160, 10});
    ui::MainQueue::runFor(3);
    drag({160, 400}, {160, 10});
    ui::MainQueue::runFor(3);
    EXPECT_LT(place().maxY(), page->view().bounds().height);
    // Being visible is not enough: the tap has to arrive at the button after scrolling, too.
    tap(*page->offerView()->offerButton());
    EXPECT_EQ(root->runner->performed, std::vector{purchase->parentLockup->buttonAction});
}

// If the page closed earlier, the dialog would disappear with it.
TEST_F(PurchasePageTest, ThePageStaysOpenUntilADialogOfThePurchaseIsClosed) {
    // Stands in for a purchase that asks a question: whatever the action is, it presents the
    // dialog on the page. The page must still exist then, as the result of `lock` is used without
    // a check.
    struct Asking : ActionPage::Runner {
        void handle(Ref<Action>, Sender) override { page.lock()->present(dialog, true); }

        // Weak, so that the runner does not keep the page alive.
        Weak<ui::ViewController> page;
        const Ref<ui::AlertController> dialog =
            make<ui::AlertController>("Which one?", std::nullopt, ui::AlertStyle::alert);
    };
    auto asking = make<Asking>();
    asking->page = page;
    asking->dialog->addAction(make<ui::AlertAction>("This one", ui::AlertActionStyle::standard));
    root->runner = asking;
    // The app can be opened before the page appears, so the tap starts the purchase at once,
    // without an installation.
    states->setState(TolmId(7), {AppState::Openable()});
    root->present(page, false);
    settle();
    store->answer(purchase);
    ui::MainQueue::runFor(1);
    tap(*page->offerView()->offerButton());
    ui::MainQueue::runFor(2);
    // Two seconds after the purchase was started the page is still there, with the dialog on top
    // of it.
    ASSERT_EQ(page->presentedViewController(), asking->dialog);
    tap(*label(*window, "This one"));
    ui::MainQueue::runFor(2);
    // Closing the dialog is what lets the page close, with no further tap.
    EXPECT_FALSE(root->presentedViewController());
}

}  // namespace
}  // namespace quellan
