/*
 * Feeds the inherited table from a store of software updates and from finished jobs, which are
 * followed only while there is a delegate.
 */
#pragma once

#include "platform/base/Observable.h"
#include "platform/services/SoftwareUpdates.h"
#include "quellan/offers/JobManagerObserver.h"
#include "quellan/offers/SynchronizedAppStateDataSource.h"

namespace quellan {

// Provides the states of installed apps that have an update.
class UpdateAppStateDataSource : public SynchronizedAppStateDataSource, public virtual JobPhaseChangeObserver {
public:
    // The observer is held weakly, so its owner must keep it alive for finished jobs to be
    // noticed.
    explicit UpdateAppStateDataSource(Weak<JobManagerObserver> jobManagerObserver);

    void refreshData() override;
    void phaseChanged(int phase, const ui::VLDJob& job) override;

protected:
    void startObserving() override;
    void stopObserving() override;

private:
    void take(const ui::VLDSoftwareUpdates& updates);

    ui::VLDSoftwareUpdatesStore updateStore_;
    const Weak<JobManagerObserver> jobManagerObserver_;
    // Empty while there is no delegate or no entitlement.
    ui::Subscription storeChanges_;
};

}  // namespace quellan
