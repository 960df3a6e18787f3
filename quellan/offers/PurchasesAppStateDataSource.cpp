/*
 * Keeps the table of purchased apps in step with the purchases database. A change notification or
 * a call of refreshData requests the purchases, and merge writes them to the table and then
 * reports the apps concerned. The stored account identifier tells whether the table still belongs
 * to the active account.
 */
#include "quellan/offers/PurchasesAppStateDataSource.h"

#include "platform/base/NotificationCenter.h"
#include "platform/services/StoreAccount.h"

namespace quellan {

PurchasesAppStateDataSource::PurchasesAppStateDataSource()
    : SynchronizedAppStateDataSource("PurchasesAppStateDataSource"),
      historyChanges_(ui::NotificationCenter::main().observe(VLKPurchasesDatabase::purchasesChangedNotificationName,
                                                             [this](const auto&) { refreshData(); })) {}

void PurchasesAppStateDataSource::refreshData() {
    // The weak reference lets the source go away before the answer comes. A null answer is merged
    // as an empty list, which still clears the table after a change of account.
    VLKPurchasesDatabase::shared().purchases([source = Weak<PurchasesAppStateDataSource>(this)](const auto& purchases) {
        static const VLKPurchasesDatabase::Purchases none;
        if (auto self = source.lock()) self->merge(purchases ? *purchases : none);
    });
}

// Purchases are only added, as they cannot be undone. For another account, the table is cleared first.
void PurchasesAppStateDataSource::merge(const VLKPurchasesDatabase::Purchases& purchases) {
    const auto& account = ui::AccountStore::shared().activeAccount();
    auto accountId = account ? account->identifier : std::nullopt;
    bool isOtherAccount = accountId != std::exchange(accountId_, accountId);
    std::vector<TolmId> concerned = write([&](States& states) {
        std::vector<TolmId> ids;
        auto collect = [&] {
            for (const auto& [id, state] : states) ids.push_back(id);
        };
        // The old apps are collected before clearing, so that the delegate also hears of those
        // that lose their state. If the table had 1 and 2 and the new account has 2 and 3, the ids
        // are 1, 2, 2, 3 in some order.
        if (isOtherAccount) {
            collect();
            states.clear();
        }
        for (const auto& purchase : purchases) {
            // With no account identifier, every purchase is skipped.
            if (!purchase.redownloadParameters || !accountId || purchase.accountId != accountId) continue;
            states[TolmId(purchase.storeId)] = {AppState::Purchased{*purchase.redownloadParameters}};
        }
        // Collects the whole table, including apps whose state is the same as before.
        collect();
        return ids;
    });
    report(concerned);
}

}  // namespace quellan
