#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "platform/base/Error.h"
#include "platform/base/Observable.h"

namespace ui {

class VLDJobManager;

// The install daemon's work on one app, as it stood when this was reported.
struct VLDJob {
    enum Phase { stopped = 0, waiting = 1, downloading = 2, cancelled = 3, finished = 4, installing = 5 };

    int64_t storeItemID = 0;
    int phase = downloading;
    int64_t persistentID = 0;
    double percentComplete = 0;  // 0…1

    bool isDownload() const { return phase == waiting || phase == downloading; }  // under way or soon to be
    bool isOver() const { return phase == stopped || phase == cancelled || phase == finished; }
    bool operator==(const VLDJob&) const = default;
};

using VLDJobs = std::vector<VLDJob>;

// Hears of every change of a job, by one of these.
class VLDJobManagerObserver {
public:
    virtual ~VLDJobManagerObserver() = default;

    virtual void changedJobs(VLDJobManager& manager, const VLDJobs& jobs) {}  // new ones
    virtual void updatedStateOfJobs(VLDJobManager& manager, const VLDJobs& jobs) {}
    virtual void updatedProgressOfJobs(VLDJobManager& manager, const VLDJobs& jobs) {}
    virtual void completedJobs(VLDJobManager& manager, const VLDJobs& jobs) {}  // in whichever way
};

using VLDJobReport = void (VLDJobManagerObserver::*)(VLDJobManager&, const VLDJobs&);

// The way to the install daemon's jobs.
class VLDJobManager : public Object {
public:
    VLDJobManager();

    void addObserver(Weak<VLDJobManagerObserver> observer);
    void removeObserver(const Weak<VLDJobManagerObserver>& observer);
    void jobs(std::function<void(std::optional<VLDJobs> jobs)> completion) const;

    // Only downloads can be cancelled. The completion comes also after invalidate().
    void cancel(std::vector<int64_t> persistentIds, std::function<void(bool success, Ref<Error> error)> completion);
    void invalidate();  // its observers hear nothing more

private:
    void tell(VLDJobReport report, const VLDJobs& jobs);

    std::vector<Weak<VLDJobManagerObserver>> observers_;
    Subscription reports_;
};

}  // namespace ui
