/*
 * Gathers blocks and completions for a change. runAlongside() fixes the end time and runs the
 * blocks, and finish() calls the completions.
 */
#include "platform/controllers/TransitionCoordinator.h"

#include <algorithm>

#include "platform/base/MainQueue.h"
#include "platform/layers/Animation.h"
#include "platform/layers/Transaction.h"

namespace ui {

namespace {

double now() { return MainQueue::clock()->time(); }

}  // namespace

void TransitionCoordinator::animateAlongside(std::function<void()> block, std::function<void(bool)> completion) {
    if (completion) completions_.push_back(std::move(completion));
    if (!block) return;
    if (animationEnd_) {  // already running: animate for the remaining time
        // With an end at 10.5 and a clock at 10.25, the block animates for 0.25 seconds; past the
        // end, for 0.
        animate(std::max(*animationEnd_ - now(), 0.0), block);
    } else {
        blocks_.push_back(std::move(block));
    }
}

void TransitionCoordinator::runAlongside() {
    if (animationEnd_) return;
    animationEnd_ = now() + Transaction::duration();
    for (const auto& block : std::exchange(blocks_, {})) block();
}

void TransitionCoordinator::finish(bool cancelled) {
    // A completion leaves the list before it runs, so it may add others, which this loop also
    // calls.
    while (!completions_.empty()) {
        auto completion = std::move(completions_.front());
        completions_.erase(completions_.begin());
        completion(cancelled);
    }
}

}  // namespace ui
