#include "platform/services/InstallDaemon.h"

#include <algorithm>

#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"
#include "platform/base/Workspace.h"
#include "platform/services/SoftwareLibrary.h"

namespace ui {

namespace {

constexpr int reportsOfDownload = 30;
constexpr double timeBetweenReports = 0.1;

}  // namespace

InstallDaemon& InstallDaemon::shared() {
    static InstallDaemon daemon;
    return daemon;
}

// Control by host and tests.

void InstallDaemon::setResponseTime(double seconds) { responseTime_ = seconds; }

void InstallDaemon::setJobs(const VLDJobs& jobs) {
    VLDJobs changed, over;
    for (const auto& work : works_) {
        if (work.next) work.next->cancel();
        if (!work.job.isOver() && std::ranges::find(jobs, work.job.persistentID, &VLDJob::persistentID) == jobs.end()) {
            over.push_back(work.job);
            over.back().phase = VLDJob::stopped;
        }
    }
    works_.clear();
    for (const auto& job : jobs) {
        works_.push_back({job});
        lastId_ = std::max(lastId_, job.persistentID);
        (job.isOver() ? over : changed).push_back(job);
    }
    notify(&VLDJobManagerObserver::changedJobs, changed);
    notify(&VLDJobManagerObserver::completedJobs, over);
}

void InstallDaemon::setUpdates(VLDSoftwareUpdates known) {
    if (known == updates_) return;
    updates_ = std::move(known);
    NotificationCenter::main().post(VLDSoftwareUpdatesStore::didChange);
}

void InstallDaemon::forgetUpdate(int64_t storeId) {
    VLDSoftwareUpdates waiting = updates_;
    std::erase_if(waiting, [&](const VLDSoftwareUpdate& update) { return update.storeItemIdentifier == storeId; });
    setUpdates(std::move(waiting));
}

void InstallDaemon::setUpdatesOnServer(VLDSoftwareUpdates latest) { updatesOnServer_ = std::move(latest); }

void InstallDaemon::failNext(Request request, Ref<Error> error) { failures_[request].push_back(std::move(error)); }

Ref<Error> InstallDaemon::reasonToRefuse(Request request) {
    if (!isEntitled_) return make<Error>("This app may not install others: call InstallDaemon::setEntitled(true)");
    auto& failures = failures_[request];
    if (failures.empty()) return {};
    Ref<Error> error = failures.front();
    failures.pop_front();
    return error;
}

// Jobs.

VLDJobs InstallDaemon::jobs() const {
    VLDJobs jobs;
    for (const auto& work : works_) jobs.push_back(work.job);
    return jobs;
}

void InstallDaemon::notify(VLDJobReport report, const VLDJobs& jobs) {
    if (jobs.empty()) return;
    for (const auto& observer : observers_.current()) observer(report, jobs);
}

void InstallDaemon::fetch(int64_t storeId, std::optional<std::string> bundleId) {
    bool isUnderWay = std::ranges::any_of(
        works_, [&](const Work& work) { return work.job.storeItemID == storeId && !work.job.isOver(); });
    if (isUnderWay) return;
    VLDJob job{storeId, VLDJob::downloading, ++lastId_, 0};
    works_.push_back({job, std::move(bundleId)});
    scheduleProgress(works_.back());
    notify(&VLDJobManagerObserver::changedJobs, {job});
}

void InstallDaemon::scheduleProgress(Work& work) {
    work.next = MainQueue::after(timeBetweenReports, [this, id = work.job.persistentID] { progress(id); });
}

void InstallDaemon::progress(int64_t persistentId) {
    Work& work = *find(persistentId);
    VLDJob& job = work.job;
    if (job.phase == VLDJob::installing) {
        notify(&VLDJobManagerObserver::completedJobs, {end(work, VLDJob::finished)});
        return;
    }
    job.percentComplete = double(++work.reports) / reportsOfDownload;
    if (work.reports < reportsOfDownload) {
        scheduleProgress(work);
        notify(&VLDJobManagerObserver::updatedProgressOfJobs, {job});
        return;
    }
    job.phase = VLDJob::installing;
    scheduleProgress(work);
    auto storeId = job.storeItemID;
    auto bundleId = work.bundleId;
    notify(&VLDJobManagerObserver::updatedStateOfJobs, {job});
    install(storeId, bundleId);
}

void InstallDaemon::install(int64_t storeId, const std::optional<std::string>& bundleId) {
    const auto& installed = SoftwareLibrary::shared().installed();
    auto former = std::ranges::find_if(installed, [&](const SoftwareLibraryItem& item) {
        return bundleId ? item.bundleId == bundleId : item.storeItemId == storeId;
    });
    SoftwareLibraryItem item = former == installed.end() ? SoftwareLibraryItem() : *former;
    item.storeItemId = storeId;
    item.isPlaceholder = false;
    if (!item.bundleId) item.bundleId = bundleId.value_or("app" + std::to_string(storeId));  // some purchases lack it
    Workspace::shared().setRemovedSystemApp(*item.bundleId, false);
    SoftwareLibrary::shared().install(item);
    forgetUpdate(storeId);
}

bool InstallDaemon::cancel(const std::vector<int64_t>& persistentIds) {
    VLDJobs cancelled;
    for (int64_t id : persistentIds) {
        Work* work = find(id);
        if (work && work->job.isDownload()) cancelled.push_back(end(*work, VLDJob::cancelled));
    }
    notify(&VLDJobManagerObserver::completedJobs, cancelled);
    return cancelled.size() == persistentIds.size();
}

InstallDaemon::Work* InstallDaemon::find(int64_t persistentId) {
    auto work = std::ranges::find(works_, persistentId, [](const Work& work) { return work.job.persistentID; });
    return work == works_.end() ? nullptr : &*work;
}

VLDJob InstallDaemon::end(Work& work, VLDJob::Phase phase) {
    if (work.next) work.next->cancel();
    VLDJob job = work.job;
    job.phase = phase;
    works_.erase(works_.begin() + (&work - works_.data()));
    return job;
}

}  // namespace ui
