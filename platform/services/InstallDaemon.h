#pragma once

#include <deque>
#include <map>

#include "platform/services/InstallJobs.h"
#include "platform/services/Purchases.h"
#include "platform/services/SoftwareUpdates.h"

namespace ui {

class Task;

// What installs apps on this device, simulated: an app is downloaded in three seconds of the clock and then stands in
// the software library, and nobody is asked or pays. The app uses it through the VLD types; host and tests say what it
// has to do and what fails. A host that wants it switches it on before the app is built.
class InstallDaemon {
public:
    enum class Request { purchase, systemApp, cancel, updateAll, reload };

    static InstallDaemon& shared();

    bool isEntitled() const { return isEntitled_; }
    void setEntitled(bool isEntitled) { isEntitled_ = isEntitled; }  // off to begin with: nothing can be installed
    void setAnswerTime(double seconds);                  // of the store, to whoever wants an app; none to begin with
    void setJobs(const VLDJobs& jobs);                   // in place of all others; they stay as they are
    void setUpdates(VLDSoftwareUpdates known);           // what this device knows of
    void forgetUpdate(int64_t storeId);                  // the app is up to date, or gone
    void setUpdatesOnServer(VLDSoftwareUpdates latest);  // what the next reload finds
    void failNext(Request request, Ref<Error> error);    // one more with each call

private:
    friend class VLDJobManager;
    friend class VLDSoftwareUpdatesStore;
    friend struct VLDPurchaseRequest;
    friend struct VLDSystemAppRequest;

    struct Work {
        VLDJob job;
        std::optional<std::string> bundleId;
        int reports = 0;
        Ref<Task> next;  // none for a job that stays as it is
    };

    Ref<Error> reasonToRefuse(Request request);
    VLDJobs jobs() const;
    void tell(VLDJobReport report, const VLDJobs& jobs);

    void fetch(int64_t storeId, std::optional<std::string> bundleId);
    void goOnLater(Work& work);
    void goOn(int64_t persistentId);
    void install(int64_t storeId, const std::optional<std::string>& bundleId);
    bool cancel(const std::vector<int64_t>& persistentIds);
    Work* find(int64_t persistentId);
    VLDJob end(Work& work, VLDJob::Phase phase);

    bool isEntitled_ = false;
    double answerTime_ = 0;
    std::vector<Work> works_;
    int64_t lastId_ = 0;
    HandlerList<VLDJobReport, const VLDJobs&> observers_;
    VLDSoftwareUpdates updates_;
    std::optional<VLDSoftwareUpdates> updatesOnServer_;
    std::map<Request, std::deque<Ref<Error>>> failures_;
};

}  // namespace ui
