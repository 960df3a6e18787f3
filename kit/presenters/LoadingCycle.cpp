/*
 * Runs the load of a page from request to display. reload() shows the loading indicator and
 * refresh() starts a numbered request; deliverContent() then stores the answer and either shows
 * the content or decides whether the error replaces it. Since only the newest number is delivered,
 * starting or forgetting a load is enough to discard an older one.
 */
#include "kit/presenters/LoadingCycle.h"

#include <algorithm>

namespace velmora {

void LoadingCycle::setView(Weak<PresenterView> view) {
    view_ = std::move(view);
    isViewReady_ = isLoadingShown_ = isErrorShown_ = false;
}

void LoadingCycle::setInitialContent(InitialContent content) {
    hasContent_ = content != InitialContent::none;
    isContentComplete_ = content == InitialContent::everything;
    // A load already under way would otherwise replace the content that has just been set.
    forgetLoad();
    isNextPageLoading_ = false;
    pages_ = {};
}

void LoadingCycle::viewDidLoad() {
    isViewReady_ = true;
    if (!hasContent_) return reload(false);
    prepareToShow();
    ui::MainQueue::post([self = Weak<LoadingCycle>(this)] {
        if (auto cycle = self.lock()) cycle->showContent();
    });
    if (!isContentComplete_) refresh();
}

void LoadingCycle::reload(bool isRefresh) {
    auto view = viewAs<PresenterView>();
    if (!view) return;
    isErrorShown_ = false;
    if (!std::exchange(isLoadingShown_, true)) view->showLoading();
    refresh();
}

void LoadingCycle::refresh() {
    if (isErrorShown_) return reload(true);  // only showLoading() removes the error from the page
    if (!viewAs<PresenterView>()) return;
    if (changesUnderWay_ > 0) {
        // A load started now might miss the edits, so didApplyEdit() starts it after the last one.
        isLoadDue_ = true;
        return;
    }
    isOutdated_ = false;
    dropNextPage();
    start(load(), &LoadingCycle::deliverContent);
}

void LoadingCycle::showContent() {
    prepareToShow();
    if (auto view = viewAs<ReloadablePresenterView>()) view->reloadData();
}

void LoadingCycle::perform(const Ref<Action>& action, const Sender& sender) const {
    if (auto view = viewAs<ActionPresenterView>(); view && action) view->perform(action, sender);
}

void LoadingCycle::start(const Load& load, void (LoadingCycle::*deliver)(const Load::Apply&)) {
    load.whenFinished([self = Weak<LoadingCycle>(this), number = ++newestLoad_, deliver](const Load::Apply& apply) {
        auto cycle = self.lock();
        if (!cycle || cycle->newestLoad_ != number) return;
        (cycle.get()->*deliver)(apply);
        // Updated only after delivery, so isLoading() stays true during it and a loadNextPage()
        // called from showContent() does nothing. If the delivery of load 4 calls forgetLoad(),
        // both numbers become 5, and max(5, 4) keeps the cycle idle.
        cycle->deliveredLoad_ = std::max(cycle->deliveredLoad_, number);  // forgetLoad() may have set a higher number
    });
}

void LoadingCycle::deliverContent(const Load::Apply& apply) {
    // Clears the addresses seen so far, or setNextPage() would take the reloaded list's second
    // page for a repeat.
    Pages former = std::exchange(pages_, {});
    auto error = apply();
    bool isDeleted = notFoundMeansDeleted() && isNotFound(error);
    if (error) {
        pages_ = std::move(former);
        isContentWrong_ |= isDeleted;
    } else {
        hasContent_ = isContentComplete_ = true;
        isContentWrong_ = false;
    }

    hideLoading();
    if (!error) {
        showContent();
    } else if (isContentCurrent() && !isContentWrong_) {
        logFailure("Could not load the newest content", error);
    } else if (auto view = viewAs<PresenterView>()) {
        isErrorShown_ = true;
        view->showUpdateError(error);
        // A deletion after the content was complete is expected and isn't logged, but failing to
        // find an item known only in part is.
        bool hasJustGone = isDeleted && isContentComplete_;
        if (!hasJustGone) logFailure("Could not load a page", error);
    }
}

void LoadingCycle::cancelLoad() {
    forgetLoad();
    dropNextPage();
    hideLoading();
}

void LoadingCycle::hideLoading() {
    if (std::exchange(isLoadingShown_, false)) {
        if (auto view = viewAs<PresenterView>()) view->hideLoading();
    }
    if (auto view = viewAs<RefreshablePresenterView>()) view->hideRefreshingIndicator();
}

}  // namespace velmora
