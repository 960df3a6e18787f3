/*
 * Holds the purchase history in memory and posts a notification whenever it is set. add() goes
 * through setPurchases(), so a new purchase is announced too.
 */
#include "kit/base/VLKPurchasesDatabase.h"

#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"

namespace velmora {

VLKPurchasesDatabase& VLKPurchasesDatabase::shared() {
    static VLKPurchasesDatabase database;
    return database;
}

void VLKPurchasesDatabase::purchases(std::function<void(std::optional<Purchases>)> completion) const {
    // Copies the history now, so changes made before the completion runs do not show in its
    // result.
    ui::MainQueue::post([purchases = purchases_, completion = std::move(completion)] { completion(purchases); });
}

void VLKPurchasesDatabase::setPurchases(std::optional<Purchases> purchases) {
    purchases_ = std::move(purchases);
    ui::NotificationCenter::main().post(purchasesChangedNotificationName);
}

void VLKPurchasesDatabase::add(ui::PurchasableItem purchase) {
    Purchases purchases = purchases_.value_or(Purchases());
    // The same app bought with another account is a separate entry.
    for (const ui::PurchasableItem& known : purchases)
        if (known.storeId == purchase.storeId && known.accountId == purchase.accountId) return;
    purchases.insert(purchases.begin(), std::move(purchase));
    setPurchases(std::move(purchases));
}

}  // namespace velmora
