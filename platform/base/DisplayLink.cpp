/*
 * Registers a per-frame closure with MainQueue, which calls show() while the link is running, and
 * removes it on invalidation or destruction.
 */
#include "platform/base/DisplayLink.h"

#include "platform/base/MainQueue.h"

namespace ui {

DisplayLink::DisplayLink(std::function<void(DisplayLink&)> onFrame) : onFrame_(std::move(onFrame)) {
    MainQueue::addLink(*this);
}

DisplayLink::~DisplayLink() { invalidate(); }

void DisplayLink::setPaused(bool isPaused) {
    isPaused_ = isPaused;
    // A frame request covers one frame and paused links don't renew it, so resuming must ask
    // again.
    if (isRunning()) MainQueue::requestFrame();
}

void DisplayLink::invalidate() {
    onFrame_ = nullptr;
    MainQueue::removeLink(*this);
}

void DisplayLink::show(double timestamp, double targetTimestamp) {
    timestamp_ = timestamp;
    targetTimestamp_ = targetTimestamp;
    auto onFrame = onFrame_;  // a copy, since the closure may invalidate the link
    onFrame(*this);
}

}  // namespace ui
