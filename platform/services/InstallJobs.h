#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "platform/base/Error.h"
#include "platform/base/Observable.h"

namespace ui {

class VLDJobManager;

// A snapshot of the install daemon's job for one app.
struct VLDJob {
    enum Phase { stopped = 0, waiting = 1, downloading = 2, cancelled = 3, finished = 4, installing = 5 };

    int64_t storeItemID = 0;
    int phase = downloading;
    int64_t persistentID = 0;
    double percentComplete = 0;  // 0…1

    bool isDownload() const { return phase == waiting || phase == downloading; }
    bool isOver() const { return phase == stopped || phase == cancelled || phase == finished; }
    bool operator==(const VLDJob&) const = default;
};

using VLDJobs = std::vector<VLDJob>;

// Called for every change of jobs. Each change calls one of the functions.
class VLDJobManagerObserver {
public:
    virtual ~VLDJobManagerObserver() = default;

    virtual void changedJobs(VLDJobManager& manager, const VLDJobs& jobs) {}  // new, or from InstallDaemon::setJobs()
    virtual void updatedStateOfJobs(VLDJobManager& manager, const VLDJobs& jobs) {}
    virtual void updatedProgressOfJobs(VLDJobManager& manager, const VLDJobs& jobs) {}
    virtual void completedJobs(VLDJobManager& manager, const VLDJobs& jobs) {}  // finished, stopped or cancelled
};

using VLDJobReport = void (VLDJobManagerObserver::*)(VLDJobManager&, const VLDJobs&);

// Gives access to the install daemon's jobs.
class VLDJobManager : public Object {
public:
    VLDJobManager();

    void addObserver(Weak<VLDJobManagerObserver> observer);
    void removeObserver(const Weak<VLDJobManagerObserver>& observer);
    void jobs(std::function<void(std::optional<VLDJobs> jobs)> completion) const;

    // Cancels the jobs that are still waiting or downloading. `success` is false if `persistentIds` contains other
    // jobs. The completion is called even after invalidate().
    void cancel(std::vector<int64_t> persistentIds, std::function<void(bool success, Ref<Error> error)> completion);
    void invalidate();  // stops notifying observers

private:
    void notify(VLDJobReport report, const VLDJobs& jobs);

    std::vector<Weak<VLDJobManagerObserver>> observers_;
    Subscription reports_;
};

}  // namespace ui
