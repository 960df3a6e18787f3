/*
 * Connects the install job manager with objects that want to hear about jobs in certain phases.
 * The callbacks of the manager all lead to handleChangedJobs(), which looks up the phase of each
 * job and calls phaseChanged() on the observers registered for it. Registration doesn't keep an
 * observer alive, because only weak references are stored.
 */
#pragma once

#include <map>
#include <set>
#include <vector>

#include "platform/services/InstallJobs.h"
#include "quellan/Kit.h"

namespace quellan {

class JobPhaseChangeObserver {
public:
    virtual ~JobPhaseChangeObserver() = default;

    virtual void phaseChanged(int phase, const ui::VLDJob& job) = 0;  // also called when only the progress has changed
};

// Forwards changes of the install daemon's jobs to the observers of the job's phase.
class JobManagerObserver : public ui::Object, public virtual ui::VLDJobManagerObserver {
public:
    static const Ref<JobManagerObserver>& shared();

    JobManagerObserver();

    const Ref<ui::VLDJobManager>& jobManager() const { return jobManager_; }

    // Duplicates aren't checked: an observer added twice for a phase is called twice for each
    // change.
    void add(const Weak<JobPhaseChangeObserver>& observer, const std::set<int>& phases);
    // Ends the registration for all phases at once, including duplicates.
    void remove(const Weak<JobPhaseChangeObserver>& observer);

    void changedJobs(ui::VLDJobManager& manager, const ui::VLDJobs& jobs) override { handleChangedJobs(jobs); }
    void updatedStateOfJobs(ui::VLDJobManager& manager, const ui::VLDJobs& jobs) override { handleChangedJobs(jobs); }
    void updatedProgressOfJobs(ui::VLDJobManager& manager, const ui::VLDJobs& jobs) override {
        handleChangedJobs(jobs);
    }
    void completedJobs(ui::VLDJobManager& manager, const ui::VLDJobs& jobs) override { handleChangedJobs(jobs); }

private:
    void handleChangedJobs(const ui::VLDJobs& jobs);

    const Ref<ui::VLDJobManager> jobManager_ = make<ui::VLDJobManager>();
    std::map<int, std::vector<Weak<JobPhaseChangeObserver>>> observers_;  // by phase
};

}  // namespace quellan
