/*
 * Turns the phase changes of install jobs into app states: a job that is over loses its entry, and
 * one that isn't is stored as downloading with its progress. Observing covers six phases and needs
 * the job observer to be still alive. The states are changed inside write(), and the app is
 * reported after that.
 */
#include "quellan/offers/DownloadingAppStateDataSource.h"

namespace quellan {

using ui::VLDJob;

DownloadingAppStateDataSource::DownloadingAppStateDataSource(Weak<JobManagerObserver> jobManagerObserver)
    : SynchronizedAppStateDataSource("DownloadingAppStateDataSource"),
      jobManagerObserver_(std::move(jobManagerObserver)) {}

void DownloadingAppStateDataSource::startObserving() {
    auto jobs = jobManagerObserver_.lock();
    if (!jobs) return;
    jobs->add(this, {VLDJob::waiting, VLDJob::downloading, VLDJob::installing, VLDJob::finished, VLDJob::cancelled,
                     VLDJob::stopped});
}

void DownloadingAppStateDataSource::stopObserving() {
    if (auto jobs = jobManagerObserver_.lock()) jobs->remove(this);
}

void DownloadingAppStateDataSource::phaseChanged(int, const VLDJob& job) {
    TolmId id(job.storeItemID);
    write([&](States& states) {
        if (job.isOver()) {
            states.erase(id);
        } else {
            // A waiting job is stored with 0, whatever percentage it carries.
            states[id] = {AppState::Downloading{job.phase == VLDJob::waiting ? 0 : job.percentComplete}};
        }
    });
    report(id);
}

}  // namespace quellan
