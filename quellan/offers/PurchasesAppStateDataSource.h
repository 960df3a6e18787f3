#pragma once

#include "kit/base/VLKPurchasesDatabase.h"
#include "platform/base/Observable.h"
#include "quellan/offers/SynchronizedAppStateDataSource.h"

namespace quellan {

// Provides the states of apps that the account has bought, on any device.
class PurchasesAppStateDataSource : public SynchronizedAppStateDataSource {
public:
    PurchasesAppStateDataSource();

    void refreshData() override;

private:
    void merge(const VLKPurchasesDatabase::Purchases& purchases);

    std::optional<int64_t> accountId_;  // the account whose purchases are stored
    const ui::Subscription historyChanges_;
};

}  // namespace quellan
