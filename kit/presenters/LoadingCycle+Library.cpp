/*
 * Keeps a presenter's content in step with the user's library. Change notices lead to a refresh,
 * which waits while a hold is active. Edits made through applyEdit() are counted, so that their
 * own notices are ignored and a refresh that falls due meanwhile starts only after the last edit
 * has settled.
 */
#include "kit/presenters/LoadingCycle.h"

namespace velmora {

void LoadingCycle::followLibrary(const Ref<LibraryDataProviderProtocol>& library, std::set<LibraryChange> changes) {
    auto follow = [self = Weak<LoadingCycle>(this), changes = std::move(changes)](LibraryChange change) {
        auto cycle = self.lock();
        if (!cycle || !changes.contains(change)) return;
        if (cycle->noticesExpected_ == 0) return cycle->libraryDidChange();
        --cycle->noticesExpected_;
    };
    library->observeChanges(this, follow);
}

void LoadingCycle::refreshWhenAllowed() {
    if (reloadHolds_ > 0) {
        isOutdated_ = true;
    } else {
        refresh();
    }
}

ui::Subscription LoadingCycle::holdReloads() {
    ++reloadHolds_;
    if (isLoading() && hasContent_ && !isLoadingShown_) {  // the new content would move the rows that the user touches
        cancelLoad();
        isOutdated_ = true;
    }
    return ui::Subscription([self = Weak<LoadingCycle>(this)] {
        auto cycle = self.lock();
        if (cycle && --cycle->reloadHolds_ == 0 && cycle->isOutdated_) cycle->refresh();
    });
}

void LoadingCycle::applyEdit(const std::function<Promise<Done>()>& change) {
    if (isLoading()) {  // the running load may lack the change
        forgetLoad();
        isLoadDue_ = true;
    }
    ++changesUnderWay_;
    ++noticesExpected_;
    change().whenSettled([self = Weak<LoadingCycle>(this)](const Done*, const Ref<ui::Error>& error) {
        if (error) logFailure("The library could not apply an edit", error);
        auto cycle = self.lock();
        if (!cycle) return;
        // With isContentWrong_ set, a reload that fails too shows its error instead of keeping
        // rows that the library never accepted.
        if (error) cycle->isContentWrong_ = cycle->isLoadDue_ = true;
        cycle->didApplyEdit();
    });
}

void LoadingCycle::didApplyEdit() {
    if (--changesUnderWay_ > 0) return;
    // If an edit failed without sending a notice, the leftover count would swallow the next real
    // change.
    noticesExpected_ = 0;
    if (std::exchange(isLoadDue_, false)) refresh();
}

}  // namespace velmora
