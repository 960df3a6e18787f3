/*
 * Registers with the job manager and passes each changed job to the observers listed under its
 * phase.
 */
#include "quellan/offers/JobManagerObserver.h"

namespace quellan {

const Ref<JobManagerObserver>& JobManagerObserver::shared() {
    // The object is never destroyed, so it can still be used while other static objects are being
    // destroyed at exit.
    static auto& observer = *new Ref<JobManagerObserver>(make<JobManagerObserver>());
    return observer;
}

JobManagerObserver::JobManagerObserver() { jobManager_->addObserver(this); }

void JobManagerObserver::add(const Weak<JobPhaseChangeObserver>& observer, const std::set<int>& phases) {
    for (int phase : phases) observers_[phase].push_back(observer);
}

void JobManagerObserver::remove(const Weak<JobPhaseChangeObserver>& observer) {
    for (auto& [phase, observers] : observers_) std::erase(observers, observer);
}

// Observers may be added and removed during the loop.
void JobManagerObserver::handleChangedJobs(const ui::VLDJobs& jobs) {
    for (const ui::VLDJob& job : jobs) {
        auto found = observers_.find(job.phase);
        if (found == observers_.end()) continue;
        // Loops over a copy, since changing the list itself would invalidate the iterators. An
        // observer removed during the loop may therefore still be told once.
        for (const auto& observer : std::vector(found->second)) {
            if (auto told = observer.lock()) told->phaseChanged(job.phase, job);
        }
    }
}

}  // namespace quellan
