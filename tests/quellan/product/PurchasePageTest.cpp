#include "kit/models/InAppPurchaseInstallPage.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "quellan/product/InAppPurchaseInstallPageViewController.h"
#include "tests/support/ActionPage.h"
#include "tests/support/HandSettledStore.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

// A purchase inside a free app that is not installed.
struct PurchasePageTest : ui::WindowTest {
    PurchasePageTest() {
        purchase->lockup = make<InAppPurchaseLockup>();
        purchase->lockup->title = "The Root Cellar";
        purchase->lockup->clickAction = make<Action>();
        purchase->parentLockup = purchase->lockup->parent = make<Lockup>();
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
    const Ref<HandSettledStore> store = make<HandSettledStore>();
    const Ref<AppStateController> states =
        make<AppStateController>(std::vector<Ref<AppStateDataSourceProtocol>>(), AppTransitionRules());
    const Ref<InAppPurchaseInstallPagePresenter> presenter =
        make<InAppPurchaseInstallPagePresenter>(store, nullptr, *ui::Url::parse("store:/purchase"), states);
    const Ref<InAppPurchaseInstallPageViewController> page = make<InAppPurchaseInstallPageViewController>(
        presenter, make<ArtworkLoader>(ClientConfiguration{.store = store}));
    const Ref<ActionPage> root = make<ActionPage>();
};

TEST_F(PurchasePageTest, ATapInstallsTheAppAndGoesOnToThePurchase) {
    root->present(page, false);
    settle();
    EXPECT_TRUE(ui::as<LoadingShieldView>(page->overlayView()));
    store->answer(purchase);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(page->headerView()->titleLabel().text(), "The Root Cellar");
    EXPECT_EQ(page->headerView()->subtitleLabel().text(), "for Grumpy Vegetables");
    EXPECT_EQ(page->headerView()->frame().y, page->view().safeAreaFrame().y);  // there is no banner
    const OfferButton& button = *page->offerView()->offerButton();
    EXPECT_LE(page->offerView()->frame().maxY(), page->view().bounds().maxY() + 20);
    tap(button);
    EXPECT_EQ(root->runner->performed, std::vector{purchase->parentLockup->buttonAction});

    states->setState(TolmId(7), {AppState::Downloading{0.5}});
    ui::MainQueue::runFor(1);
    ASSERT_TRUE(page->offerView()->progressView());
    states->setState(TolmId(7), {AppState::Openable()});
    ui::MainQueue::runFor(1);
    EXPECT_EQ(root->runner->performed.back(), purchase->lockup->clickAction);
    EXPECT_FALSE(root->presentedViewController());
}

}  // namespace
}  // namespace quellan
