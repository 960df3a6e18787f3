#include <algorithm>

#include "platform/base/Fatal.h"
#include "platform/base/MainQueue.h"
#include "platform/controllers/PresentationRun.h"

namespace ui {

// Calls.

void PresentationRun::present(ViewController& source, Ref<ViewController> page, bool animated, Completion completion) {
    ViewController& presenter = outermost(source);
    const PresentationRun* shown = presenter.presentation_.get();
    Ref<PresentationRun> former = page->ownPresentation_.lock();
    bool isThere = page->window_ || (former && !former->isLeaving()) || page == &presenter;
    if (isThere || (shown && !shown->isLeaving())) {
        std::string reason = isThere ? "is there already" : "cannot come beside " + className(*shown->page());
        return logLine(className(*page) + " " + reason + ", so it is not presented");
    }
    page->removeFromParent();
    auto run = make<PresentationRun>(source, page, animated, std::move(completion));
    page->ownPresentation_ = run;
    ViewController& lowest = lowestBelow(presenter);
    if (lowest.waitingPresentations_.empty() && isReady(presenter)) {
        run->begin(presenter);
    } else {
        lowest.waitingPresentations_.push_back(run);
    }
}

void PresentationRun::dismiss(bool animated, Completion completion) {
    dismissalCompletions_.push_back(std::move(completion));
    if (isLeaving()) return;
    if (isAtRest()) {
        leaveWithAllAbove(animated);
    } else {
        dismissal_ = animated;
    }
}

void PresentationRun::endAllAbove(ViewController& page) {
    for (const auto& run : allAbove(page)) run->complete(true);
    Ref<PresentationRun> lowest = page.presentation_;
    if (!lowest) return;
    lowest->presenterLeaves_ = true;
    lowest->leaveWithAllAbove(false);
}

// What it presents, or is about to.
Ref<PresentationRun> PresentationRun::startedBy(const ViewController& page) {
    ViewController& presenter = outermost(page);
    if (presenter.presentation_) return presenter.presentation_;
    for (const auto& run : lowestBelow(presenter).waitingPresentations_) {
        Ref<ViewController> source = run->source_.lock();
        if (source && &outermost(*source) == &presenter) return run;
    }
    return {};
}

Ref<PresentationRun> PresentationRun::containing(const ViewController& page) {
    return outermost(page).ownPresentation_.lock();
}

// The chain of pages that present each other.

Ref<ViewController> PresentationRun::uppermostFullScreenPage(ViewController& lowest) {
    Ref<ViewController> page = lowest;
    for (const PresentationRun* run = lowest.presentation_.get(); run; run = run->page_->presentation_.get()) {
        if (!run->isLeaving() && run->controller_->isFullScreen()) page = run->page_;
    }
    return page;
}

ViewController& PresentationRun::outermost(const ViewController& page) {
    const ViewController* each = &page;
    while (each->parent_) each = each->parent_;
    return const_cast<ViewController&>(*each);
}

ViewController& PresentationRun::lowestBelow(const ViewController& page) {
    Ref<ViewController> presenter = outermost(page).presenter_.lock();
    return presenter ? lowestBelow(*presenter) : outermost(page);
}

// The uppermost first.
std::vector<Ref<PresentationRun>> PresentationRun::allAbove(const ViewController& page) {
    std::vector<Ref<PresentationRun>> runs;
    for (Ref<PresentationRun> run = page.presentation_; run; run = run->page_->presentation_) runs.push_back(run);
    std::ranges::reverse(runs);
    return runs;
}

bool PresentationRun::isReady(const ViewController& presenter) {
    Ref<PresentationRun> own = presenter.ownPresentation_.lock();
    return presenter.isAppeared() && !presenter.presentation_ && (!own || own->stage_ == Stage::shown);
}

bool PresentationRun::isAtRest() const {
    const PresentationRun* above = page_->presentation_.get();
    return stage_ == Stage::shown && (!above || above->isAtRest());
}

// When something has come to rest, those that wait go on: first the dismissals, then what is to come, from the page
// that is on top by then.

void PresentationRun::goOnLater(ViewController& page) {
    const ViewController& lowest = lowestBelow(page);
    bool isAnyoneWaiting = !lowest.waitingPresentations_.empty() || !page.waitingPresentations_.empty();
    for (const PresentationRun* run = lowest.presentation_.get(); run; run = run->page_->presentation_.get()) {
        isAnyoneWaiting = isAnyoneWaiting || run->dismissal_;
    }
    if (!isAnyoneWaiting) return;
    auto goOnNow = [page = Weak<ViewController>(page)] {
        if (Ref<ViewController> kept = page.lock()) goOn(*kept);
    };
    MainQueue::postAfterCompletions(goOnNow);
}

void PresentationRun::goOn(ViewController& page) {
    Ref<ViewController> lowest = lowestBelow(page);
    auto& waiting = lowest->waitingPresentations_;
    if (lowest != &page) {  // asked for before the page had its place among the others
        std::ranges::move(std::exchange(page.waitingPresentations_, {}), std::back_inserter(waiting));
    }
    while (true) {
        Ref<ViewController> top = lowest;
        Ref<PresentationRun> dismissed;
        for (PresentationRun* run = lowest->presentation_.get(); run; run = run->page_->presentation_.get()) {
            top = run->page_;
            if (!dismissed && run->dismissal_ && run->isAtRest()) dismissed = run;
        }
        if (dismissed) {
            dismissed->leaveWithAllAbove(*std::exchange(dismissed->dismissal_, {}));
        } else if (!waiting.empty() && isReady(*top)) {
            Ref<PresentationRun> next = waiting.front();
            waiting.erase(waiting.begin());
            next->page_->presenter_.lock() ? next->stay() : next->begin(*top);
        } else {
            return;
        }
    }
}

// The page was leaving when this was asked for, but has not left after all.
void PresentationRun::stay() {
    page_->ownPresentation_ = page_->presenter_.lock()->presentation_;
    didEnd({std::exchange(completion_, nullptr)});
}

}  // namespace ui
