#pragma once

#include <functional>

#include "platform/base/Object.h"

namespace ui {

// Calls its closure once per display frame, from its creation until it is invalidated or released. Capture the link's
// owner weakly in the closure.
class DisplayLink : public Object {
public:
    explicit DisplayLink(std::function<void(DisplayLink&)> onFrame);
    ~DisplayLink() override;

    double timestamp() const { return timestamp_; }              // the current frame's time, by MainQueue::clock()
    double targetTimestamp() const { return targetTimestamp_; }  // the next frame's time

    bool isPaused() const { return isPaused_; }
    void setPaused(bool isPaused);
    void invalidate();  // stops the link permanently

private:
    friend class MainQueue;

    bool isRunning() const { return onFrame_ && !isPaused_; }
    void show(double timestamp, double targetTimestamp);

    std::function<void(DisplayLink&)> onFrame_;  // null after invalidate()
    double timestamp_ = 0;
    double targetTimestamp_ = 0;
    bool isPaused_ = false;
};

}  // namespace ui
