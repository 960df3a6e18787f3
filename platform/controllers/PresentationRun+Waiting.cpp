/*
 * Decides when presentations and dismissals may run. A presentation begins at once if its
 * presenter is ready and nothing waits; otherwise it joins the queue of the lowest page in the
 * chain, while a dismissal that comes too early is noted in the run's `dismissal_`. When a
 * transition has ended or a page has appeared, performQueuedLater() posts performQueued(), which
 * works through these calls until none can start. The chain is linked upwards by `presentation_`
 * and downwards by `presenter_`, and child pages are first replaced by their outermost parent.
 */
#include <algorithm>

#include "platform/base/Fatal.h"
#include "platform/base/MainQueue.h"
#include "platform/controllers/PresentationRun.h"

namespace ui {

// Presenting and dismissing.

void PresentationRun::present(ViewController& source, Ref<ViewController> page, bool animated, Completion completion) {
    ViewController& presenter = outermost(source);
    const PresentationRun* shown = presenter.presentation_.get();
    Ref<PresentationRun> former = page->ownPresentation_.lock();
    // A queued page counts as in use, too, since `ownPresentation_` is set before it waits. A page
    // that is just being dismissed may be presented again.
    bool isInUse = page->window_ || (former && !former->isBeingDismissed()) || page == &presenter;
    if (isInUse || (shown && !shown->isBeingDismissed())) {
        std::string reason =
            isInUse ? "it is already presented, or a window's page" : "dismiss " + className(*shown->page()) + " first";
        // A refused call has no effect on the page, and its completion is not called.
        return logLine(className(*page) + " is not presented: " + reason);
    }
    page->removeFromParent();
    auto run = make<PresentationRun>(source, page, animated, std::move(completion));
    // Set before begin(), so that callbacks which try to present the same page again are refused.
    page->ownPresentation_ = run;
    ViewController& lowest = lowestBelow(presenter);
    // The new presentation waits behind earlier ones even if its presenter is ready, which keeps
    // the order of the calls.
    if (lowest.waitingPresentations_.empty() && isReady(presenter)) {
        run->begin(presenter);
    } else {
        lowest.waitingPresentations_.push_back(run);
    }
}

void PresentationRun::dismiss(bool animated, Completion completion) {
    // Stored before any check, so a second call during a dismissal adds its completion to the
    // running one instead of starting another.
    dismissalCompletions_.push_back(std::move(completion));
    if (isBeingDismissed()) return;
    if (isAtRest()) {
        dismissWithAllAbove(animated);
    } else {
        dismissal_ = animated;
    }
}

void PresentationRun::dismissAllAbove(ViewController& page) {
    // Ends running transitions from the top down. This can already remove the presentation above
    // `page`, so `presentation_` is read only afterwards.
    for (const auto& run : allAbove(page)) run->complete(true);
    Ref<PresentationRun> lowest = page.presentation_;
    if (!lowest) return;
    lowest->isPresenterDismissed_ = true;
    lowest->dismissWithAllAbove(false);
}

// Also finds queued presentations.
Ref<PresentationRun> PresentationRun::startedBy(const ViewController& page) {
    ViewController& presenter = outermost(page);
    if (presenter.presentation_) return presenter.presentation_;
    for (const auto& run : lowestBelow(presenter).waitingPresentations_) {
        Ref<ViewController> source = run->source_.lock();
        // The queue is shared by the whole chain, so only runs whose source belongs to this
        // presenter count.
        if (source && &outermost(*source) == &presenter) return run;
    }
    return {};
}

Ref<PresentationRun> PresentationRun::containing(const ViewController& page) {
    return outermost(page).ownPresentation_.lock();
}

// The chain of presented pages.

Ref<ViewController> PresentationRun::uppermostFullScreenPage(ViewController& lowest) {
    Ref<ViewController> page = lowest;
    for (const PresentationRun* run = lowest.presentation_.get(); run; run = run->page_->presentation_.get()) {
        if (!run->isBeingDismissed() && run->controller_->isFullScreen()) page = run->page_;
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
    // If A presents B and B presents C, a child of C leads to C, then B, then A, which is
    // returned.
    return presenter ? lowestBelow(*presenter) : outermost(page);
}

// Returns the uppermost presentation first.
std::vector<Ref<PresentationRun>> PresentationRun::allAbove(const ViewController& page) {
    std::vector<Ref<PresentationRun>> runs;
    for (Ref<PresentationRun> run = page.presentation_; run; run = run->page_->presentation_) runs.push_back(run);
    std::ranges::reverse(runs);
    return runs;
}

bool PresentationRun::isReady(const ViewController& presenter) {
    Ref<PresentationRun> own = presenter.ownPresentation_.lock();
    // The page must have appeared, present nothing itself and, if it is presented, have finished
    // its own transition.
    return presenter.isAppeared() && !presenter.presentation_ && (!own || own->stage_ == Stage::presented);
}

bool PresentationRun::isAtRest() const {
    const PresentationRun* above = page_->presentation_.get();
    return stage_ == Stage::presented && (!above || above->isAtRest());
}

// Queued calls are performed when a transition has ended or a page has appeared: first dismissals, then presentations,
// from the page that is then on top.

void PresentationRun::performQueuedLater(ViewController& page) {
    const ViewController& lowest = lowestBelow(page);
    // A page can have collected calls in its own queue before it was presented, so both queues are
    // checked.
    bool isAnyQueued = !lowest.waitingPresentations_.empty() || !page.waitingPresentations_.empty();
    for (const PresentationRun* run = lowest.presentation_.get(); run; run = run->page_->presentation_.get()) {
        isAnyQueued = isAnyQueued || run->dismissal_;
    }
    if (!isAnyQueued) return;
    auto perform = [page = Weak<ViewController>(page)] {
        if (Ref<ViewController> kept = page.lock()) performQueued(*kept);
    };
    MainQueue::postAfterCompletions(perform);
}

void PresentationRun::performQueued(ViewController& page) {
    Ref<ViewController> lowest = lowestBelow(page);
    auto& waiting = lowest->waitingPresentations_;
    if (lowest != &page) {  // presentations that were queued before `page` was presented
        std::ranges::move(std::exchange(page.waitingPresentations_, {}), std::back_inserter(waiting));
    }
    // Each round performs one call and then walks the chain again, since the call may have changed
    // it.
    while (true) {
        Ref<ViewController> top = lowest;
        Ref<PresentationRun> dismissed;
        for (PresentationRun* run = lowest->presentation_.get(); run; run = run->page_->presentation_.get()) {
            top = run->page_;
            // The lowest queued dismissal is taken, as it covers the pages above. With B on A and
            // C on B, a dismissal of B also dismisses C.
            if (!dismissed && run->dismissal_ && run->isAtRest()) dismissed = run;
        }
        if (dismissed) {
            // The request is cleared first, so that it is not repeated if the dismissal is
            // cancelled.
            dismissed->dismissWithAllAbove(*std::exchange(dismissed->dismissal_, {}));
        } else if (!waiting.empty() && isReady(*top)) {
            Ref<PresentationRun> next = waiting.front();
            waiting.erase(waiting.begin());
            // remove() resets the page's presenter, so a presenter that is still set means that
            // the page never left.
            next->page_->presenter_.lock() ? next->completeAsPresented() : next->begin(*top);
        } else {
            return;
        }
    }
}

// Completes a queued presentation of a page that was being dismissed, if that dismissal was cancelled.
void PresentationRun::completeAsPresented() {
    // The page belongs to its earlier run again, which the presenter still retains. This run was
    // needed only for its completion.
    page_->ownPresentation_ = page_->presenter_.lock()->presentation_;
    didEnd({std::exchange(completion_, nullptr)});
}

}  // namespace ui
