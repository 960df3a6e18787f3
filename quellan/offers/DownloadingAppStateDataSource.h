#pragma once

#include "quellan/offers/JobManagerObserver.h"
#include "quellan/offers/SynchronizedAppStateDataSource.h"

namespace quellan {

// Provides the states of apps that are being downloaded, with their progress.
class DownloadingAppStateDataSource : public SynchronizedAppStateDataSource, public virtual JobPhaseChangeObserver {
public:
    explicit DownloadingAppStateDataSource(Weak<JobManagerObserver> jobManagerObserver);

    void refreshData() override {}  // not needed, since downloads report their progress all the time
    void phaseChanged(int phase, const ui::VLDJob& job) override;

protected:
    void startObserving() override;
    void stopObserving() override;

private:
    const Weak<JobManagerObserver> jobManagerObserver_;
};

}  // namespace quellan
