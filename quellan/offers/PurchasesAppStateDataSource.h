#pragma once

#include "kit/base/VLKPurchasesDatabase.h"
#include "platform/base/Observable.h"
#include "quellan/offers/SynchronizedAppStateDataSource.h"

namespace quellan {

// Knows the apps that the account has bought before, on whichever device.
class PurchasesAppStateDataSource : public SynchronizedAppStateDataSource {
public:
    PurchasesAppStateDataSource();

    void refreshData() override;

private:
    void merge(const VLKPurchasesDatabase::Purchases& purchases);

    std::optional<int64_t> accountId_;  // whose purchases the table holds
    const ui::Subscription historyChanges_;
};

}  // namespace quellan
