#pragma once

#include <deque>
#include <map>

#include "platform/services/InstallJobs.h"
#include "platform/services/Purchases.h"
#include "platform/services/SoftwareUpdates.h"

namespace ui {

class Task;

// What installs apps on this device, simulated: an app is downloaded in three seconds of the clock and then stands in
// the software library. The app uses it through the VLD types; host and tests say what it has to do and how it fails.
class InstallDaemon {
public:
    enum class Request { purchase, systemApp, cancel, updateAll, reload };

    static InstallDaemon& shared();

    bool isEntitled() const { return isEntitled_; }
    void setEntitled(bool isEntitled) { isEntitled_ = isEntitled; }
    void setJobs(VLDJobs jobs);                           // in place of all others; they stay as they are
    void setUpdates(VLDSoftwareUpdates known);            // what the device knows of
    void setUpdatesOnServer(VLDSoftwareUpdates updates);  // found by the next reload
    void failNext(Request request, Ref<Error> error);     // each call lets one more fail

private:
    friend class VLDJobManager;
    friend class VLDSoftwareUpdatesStore;
    friend struct VLDPurchaseRequest;
    friend struct VLDSystemAppRequest;

    std::map<Request, std::deque<Ref<Error>>> failures_;
    bool isEntitled_ = true;
};

}  // namespace ui
