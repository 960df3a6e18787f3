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

void LoadingCycle::refreshOnceEdited() {
    if (isBeingEdited_) {
        isOutdated_ = true;
    } else {
        refresh();
    }
}

void LoadingCycle::setIsBeingEdited(bool isBeingEdited) {
    isBeingEdited_ = isBeingEdited;
    if (!isBeingEdited_) {
        if (isOutdated_) refresh();
    } else if (isLoading() && hasContent_ && !isLoadingShown_) {  // its answer would shift the rows under the finger
        cancelLoad();
        isOutdated_ = true;
    }
}

void LoadingCycle::carryOut(const std::function<Promise<Done>()>& change) {
    if (isLoading()) {  // its answer may not know of the change
        forgetLoad();
        isLoadDue_ = true;
    }
    ++changesUnderWay_;
    ++noticesExpected_;
    auto promise = change();
    promise.then(
        [self = Weak<LoadingCycle>(this)](const Done&) {
            if (auto cycle = self.lock()) cycle->didCarryOut();
        },
        [self = Weak<LoadingCycle>(this)](const Ref<ui::Error>& error) {
            logFailure("The library did not change", error);
            auto cycle = self.lock();
            if (!cycle) return;
            cycle->isContentWrong_ = cycle->isLoadDue_ = true;
            cycle->didCarryOut();
        });
}

void LoadingCycle::didCarryOut() {
    if (--changesUnderWay_ > 0) return;
    noticesExpected_ = 0;
    if (std::exchange(isLoadDue_, false)) refresh();
}

}  // namespace velmora
