/*
 * Times how offer buttons respond to a notice of changed purchases and to being given another
 * offer. Both benchmarks start from the same fixture, which fills the shared account and purchase
 * stores, installs a default state controller and lets the buttons settle before the timing
 * begins. The first one posts the notification and includes the queued work in its time, while the
 * second only times the call that applies the offer.
 */
#include <benchmark/benchmark.h>

#include "kit/actions/Action.h"
#include "kit/base/VLKPurchasesDatabase.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/presenters/OfferButtonPresenter.h"
#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"
#include "platform/services/StoreAccount.h"
#include "platform/views/Window.h"
#include "quellan/offers/AppStateControllerFactory.h"
#include "quellan/offers/OfferButton.h"
#include "quellan/offers/PurchasesAppStateDataSource.h"

// A hundred visible offer buttons, and an account that has bought 10,000 apps.

namespace {

using namespace quellan;

constexpr int buttonCount = 100, purchaseCount = 10'000;
constexpr int64_t account = 7;

Ref<OfferDisplayProperties> offer(int64_t app) {
    auto offer = make<OfferDisplayProperties>();
    offer->kind = OfferKind::app;
    offer->itemId = TolmId(app);
    offer->title = "$4.99";
    return offer;
}

// The members are initialized before the constructor's body runs, so the controller, action and
// window exist when the body uses them. The active account is shared state that outlives the
// fixture, which is why the destructor clears it.
struct Screen {
    Screen() {
        ui::MainQueue::setClock(make<ui::ManualClock>());
        ui::AccountStore::shared().setActiveAccount(ui::StoreAccount{account});
        VLKPurchasesDatabase::Purchases purchases;
        for (int64_t app = 0; app < purchaseCount; ++app) {
            // The purchased items are 0 to 9,999 and the buttons offer items 0 to 99, so each
            // button shows an app that the account owns.
            purchases.push_back({"item=" + std::to_string(app), account, app});
        }
        VLKPurchasesDatabase::shared().setPurchases(purchases);
        OfferButtonPresenter::setDefaultController(states);
        window->setHidden(false);
        for (int i = 0; i < buttonCount; ++i) {
            // The buttons overlap: each is 30 high but starts only 6 below the previous one, so
            // the last starts at 594 and the column ends at 624.
            buttons.push_back(make<OfferButton>(ui::Rect(0, i * 6, 74, 30)));
            window->addSubview(buttons.back());
            buttons.back()->apply(offer(i), action);
        }
        ui::MainQueue::runFor(1);
    }
    ~Screen() { ui::AccountStore::shared().setActiveAccount({}); }

    const Ref<AppStateController> states =
        AppStateControllerFactory({make<PurchasesAppStateDataSource>(), make<DefaultAppStateDataSource>()},
                                  defaultAppTransitionRules())
            .makeAppStateController();
    const Ref<Action> action = make<Action>();
    const Ref<ui::Window> window = make<ui::Window>();
    std::vector<Ref<OfferButton>> buttons;
};

void noticeOfTenThousandPurchases(benchmark::State& state) {
    Screen screen;
    for (auto _ : state) {
        ui::NotificationCenter::main().post(VLKPurchasesDatabase::purchasesChangedNotificationName);
        // Runs what the notice has put on the main queue, so that this work falls within the
        // iteration.
        ui::MainQueue::runFor(0);
    }
}
BENCHMARK(noticeOfTenThousandPurchases)->Unit(benchmark::kMillisecond);

// Applies another offer to a button each time, like a scrolling list.
void offerForAReusedButton(benchmark::State& state) {
    Screen screen;
    std::vector<Ref<OfferDisplayProperties>> offers;
    for (int i = 0; i < buttonCount; ++i) {
        // Items 10,000 to 10,099 lie just past the purchases, so none of these apps is owned.
        offers.push_back(offer(purchaseCount + i));
        offers.back()->title = "$" + std::to_string(i) + ".99";
    }
    size_t next = 0;
    // The index wraps after the last offer, from 99 back to 0, so two successive calls never apply
    // the same one.
    for (auto _ : state) screen.buttons.front()->apply(offers[next++ % offers.size()], screen.action);
}
BENCHMARK(offerForAReusedButton)->Unit(benchmark::kMicrosecond);

}  // namespace
