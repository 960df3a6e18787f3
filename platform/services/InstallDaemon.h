#pragma once

#include <deque>
#include <map>

#include "platform/services/InstallJobs.h"
#include "platform/services/Purchases.h"
#include "platform/services/SoftwareUpdates.h"

namespace ui {

class Task;

// Simulates the service that installs apps on this device: a download takes three seconds, then SoftwareLibrary has the
// app. Nothing is really bought or installed. The framework uses the service through the VLD types; the host and tests
// control it here. Call setEntitled(true) before AppBootstrap builds the app.
class InstallDaemon {
public:
    enum class Request { purchase, systemApp, cancel, updateAll, reload };

    static InstallDaemon& shared();

    bool isEntitled() const { return isEntitled_; }
    void setEntitled(bool isEntitled) { isEntitled_ = isEntitled; }  // false by default: all requests fail
    void setResponseTime(double seconds);                // how long the store takes to accept a purchase; 0 by default
    void setJobs(const VLDJobs& jobs);                   // replaces all jobs by these, which don't progress
    void setUpdates(VLDSoftwareUpdates known);           // updates that this device knows of
    void forgetUpdate(int64_t storeId);                  // called when the app was updated or removed
    void setUpdatesOnServer(VLDSoftwareUpdates latest);  // updates that the next reload finds
    void failNext(Request request, Ref<Error> error);    // each call makes one more request of this kind fail

private:
    friend class VLDJobManager;
    friend class VLDSoftwareUpdatesStore;
    friend struct VLDPurchaseRequest;
    friend struct VLDSystemAppRequest;

    struct Work {
        VLDJob job;
        std::optional<std::string> bundleId;
        int reports = 0;
        Ref<Task> next;  // null for jobs set by setJobs(), which don't progress
    };

    Ref<Error> reasonToRefuse(Request request);
    VLDJobs jobs() const;
    void notify(VLDJobReport report, const VLDJobs& jobs);

    void fetch(int64_t storeId, std::optional<std::string> bundleId);
    void scheduleProgress(Work& work);
    void progress(int64_t persistentId);
    void install(int64_t storeId, const std::optional<std::string>& bundleId);
    bool cancel(const std::vector<int64_t>& persistentIds);
    Work* find(int64_t persistentId);
    VLDJob end(Work& work, VLDJob::Phase phase);

    bool isEntitled_ = false;
    double responseTime_ = 0;
    std::vector<Work> works_;
    int64_t lastId_ = 0;
    HandlerList<VLDJobReport, const VLDJobs&> observers_;
    VLDSoftwareUpdates updates_;
    std::optional<VLDSoftwareUpdates> updatesOnServer_;
    std::map<Request, std::deque<Ref<Error>>> failures_;
};

}  // namespace ui
