/*
 * Covers the small services that the rest of the kit shares: texts, log, network state, device
 * type, app opener, storefront changes and purchases. Several of them are reached through shared
 * or static accessors, so the tests undo what they set there. Where a service reports
 * asynchronously, a test first checks that nothing has arrived, then runs the main queue and
 * checks the result.
 */
#include <thread>

#include "kit/base/LocalizedString.h"
#include "kit/base/NetworkObserver.h"
#include "kit/base/VLKAppOpener.h"
#include "kit/base/VLKClient.h"
#include "kit/base/VLKLog.h"
#include "kit/base/VLKPurchasesDatabase.h"
#include "kit/base/VLKStorefrontChangeCoordinator.h"
#include "platform/base/Fatal.h"
#include "platform/base/NotificationCenter.h"
#include "platform/views/Device.h"
#include "tests/support/ClockedTest.h"

namespace velmora {
namespace {

using ServicesTest = ui::ClockedTest;

TEST_F(ServicesTest, TextsAreFoundByKeyAndFilledWithArguments) {
    EXPECT_EQ(localizedString("ACTION_OK"), "OK");
    // The argument contains a placeholder itself and must appear literally, so inserted text may
    // not be scanned for placeholders again. A key without a text, as in the next case, is
    // returned as it is.
    EXPECT_EQ(localizedString("NO_SEARCH_RESULTS", "{} & 100%"), "for “{} & 100%”");
    EXPECT_EQ(localizedString("Not a name"), "Not a name");
}

TEST_F(ServicesTest, ALogLineBeginsWithItsType) {
    ui::OutputCapture output;
    VLKLog("Plain");
    VLKLog("Broken", LogType::error);
    // The default type adds no prefix.
    EXPECT_EQ(output.logged(), (std::vector<std::string>{"Plain", "Error: Broken"}));
}

TEST_F(ServicesTest, AllNetworkObserversAreNotifiedOnTheMainThread) {
    struct Delegate : ui::Object, NetworkObserverDelegate {
        void networkDidChange(NetworkObserver& observer) override {
            EXPECT_TRUE(ui::MainQueue::isCurrent());
            changes += observer.isReachable() ? "+" : observer.isAirplaneModeOn() ? "plane" : "-";
        }
        std::string changes;
    };
    auto delegate = make<Delegate>();
    auto first = make<NetworkObserver>(), second = make<NetworkObserver>();
    for (auto& observer : {first, second}) observer->setDelegate(delegate);
    // The join guarantees that the report has been made before the next check. The string is still
    // empty then because a report from another thread reaches the delegates through the main
    // queue.
    std::jthread([] { NetworkObserver::report(false, true, true); }).join();
    EXPECT_EQ(delegate->changes, "");
    ui::MainQueue::runFor(0);
    // Both observers share one delegate, so a single report adds "plane" twice.
    EXPECT_EQ(delegate->changes, "planeplane");

    // Releasing an observer ends its notifications, so the next report adds a single "+". That
    // report is made on the main thread and arrives without a turn of the queue.
    second = nullptr;
    NetworkObserver::report(true, false, true);
    EXPECT_EQ(delegate->changes, "planeplane+");
}

TEST_F(ServicesTest, TheClientDescribesTheCurrentDevice) {
    EXPECT_EQ(VLKClient::current().deviceType(), VLKDeviceTypePhone);
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    EXPECT_EQ(VLKClient::current().deviceType(), VLKDeviceTypePad);
    // The current device is shared, and the first expectation above relies on the phone idiom, so
    // it has to be restored.
    ui::Device::current().setIdiom(ui::InterfaceIdiom::phone);
}

TEST_F(ServicesTest, TheAppOpenerAndTheStorefrontHandlersAreCalled) {
    int64_t opened = 0;
    VLKAppOpener::setOpener([&](int64_t tolmId) { opened = tolmId; });
    // The id needs more than 32 bits, so a narrowing conversion on the way would change it.
    VLKAppOpener::openApp(7'000'000'000);
    // The opener refers to a local variable and must not stay installed after the test.
    VLKAppOpener::setOpener(nullptr);
    EXPECT_EQ(opened, 7'000'000'000);

    int cleanups = 0;
    auto registration = VLKStorefrontChangeCoordinator::shared().registerCleanupHandler([&] { ++cleanups; });
    VLKStorefrontChangeCoordinator::shared().simulateStorefrontChange();
    // Resetting the registration removes the handler, so of the two simulated changes only the
    // first is counted.
    registration.reset();
    VLKStorefrontChangeCoordinator::shared().simulateStorefrontChange();
    EXPECT_EQ(cleanups, 1);
}

TEST_F(ServicesTest, PurchasesPostANotificationAndAreListedNewestFirst) {
    auto& database = VLKPurchasesDatabase::shared();
    std::string read;
    auto subscription = ui::NotificationCenter::main().observe(
        VLKPurchasesDatabase::purchasesChangedNotificationName, [&](const ui::Notification&) {
            database.purchases([&](const auto& purchases) {
                read += "|";
                // A missing list is read as an empty one and leaves just the separator.
                for (const auto& purchase : purchases.value_or(VLKPurchasesDatabase::Purchases()))
                    read += std::to_string(purchase.storeId);
            });
        });
    database.add({.storeId = 1});
    database.add({.storeId = 2});
    EXPECT_EQ(read, "");
    database.setPurchases({});
    ui::MainQueue::runFor(0);
    // Each read sees the list as it was at its own change, although all three changes precede the
    // turn: "|1" after the first purchase, "|21" after the second with the newest in front, and
    // "|" once the list is cleared.
    EXPECT_EQ(read, "|1|21|");
    database.setPurchases(VLKPurchasesDatabase::Purchases());
}

}  // namespace
}  // namespace velmora
