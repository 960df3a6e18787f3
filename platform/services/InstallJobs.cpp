#include "platform/services/InstallJobs.h"

#include <algorithm>

#include "platform/base/MainQueue.h"
#include "platform/services/InstallDaemon.h"

namespace ui {

VLDJobManager::VLDJobManager()
    : reports_(InstallDaemon::shared().observers_.add(
          [this](VLDJobReport report, const VLDJobs& jobs) { notify(report, jobs); })) {}

void VLDJobManager::addObserver(Weak<VLDJobManagerObserver> observer) { observers_.push_back(std::move(observer)); }

void VLDJobManager::removeObserver(const Weak<VLDJobManagerObserver>& observer) { std::erase(observers_, observer); }

void VLDJobManager::invalidate() {
    reports_.reset();
    observers_.clear();
}

// Observers may be removed, or call invalidate(), during the loop.
void VLDJobManager::notify(VLDJobReport report, const VLDJobs& jobs) {
    Ref<VLDJobManager> self = this;
    for (const auto& observer : std::vector(observers_)) {
        if (std::ranges::find(observers_, observer) == observers_.end()) continue;
        if (auto told = observer.lock()) (told.get()->*report)(*this, jobs);
    }
}

void VLDJobManager::jobs(std::function<void(std::optional<VLDJobs>)> completion) const {
    MainQueue::post([completion = std::move(completion)] {
        const auto& daemon = InstallDaemon::shared();
        completion(daemon.isEntitled() ? std::optional(daemon.jobs()) : std::nullopt);
    });
}

void VLDJobManager::cancel(std::vector<int64_t> persistentIds, std::function<void(bool, Ref<Error>)> completion) {
    MainQueue::post([ids = std::move(persistentIds), completion = std::move(completion)] {
        auto& daemon = InstallDaemon::shared();
        Ref<Error> error = daemon.reasonToRefuse(InstallDaemon::Request::cancel);
        if (!error && !daemon.cancel(ids))
            error = make<Error>("Some of these jobs were not downloading and could not be cancelled");
        completion(!error, error);
    });
}

}  // namespace ui
