#pragma once

#include "quellan/offers/JobManagerObserver.h"
#include "quellan/offers/SynchronizedAppStateDataSource.h"

namespace quellan {

// Knows the apps that are being downloaded, and how far each has come.
class DownloadingAppStateDataSource : public SynchronizedAppStateDataSource, public virtual JobPhaseChangeObserver {
public:
    explicit DownloadingAppStateDataSource(Weak<JobManagerObserver> jobManagerObserver);

    void refreshData() override {}  // the next report of a download comes soon
    void phaseChanged(int phase, const ui::VLDJob& job) override;

protected:
    void startObserving() override;
    void stopObserving() override;

private:
    const Weak<JobManagerObserver> jobManagerObserver_;
};

}  // namespace quellan
