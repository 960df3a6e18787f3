#pragma once

#include <functional>

#include "platform/base/Object.h"

namespace ui {

// Calls its closure once per display frame, from its creation until it is invalidated or released. The closure holds
// its target weakly.
class DisplayLink : public Object {
public:
    explicit DisplayLink(std::function<void(DisplayLink&)> onFrame);
    ~DisplayLink() override;

    double timestamp() const { return timestamp_; }              // of the frame last shown
    double targetTimestamp() const { return targetTimestamp_; }  // of the coming frame

    bool isPaused() const { return isPaused_; }
    void setPaused(bool isPaused);
    void invalidate();  // for good

private:
    friend class MainQueue;

    bool isRunning() const { return onFrame_ && !isPaused_; }
    void show(double timestamp, double targetTimestamp);

    std::function<void(DisplayLink&)> onFrame_;  // none once it is invalidated
    double timestamp_ = 0;
    double targetTimestamp_ = 0;
    bool isPaused_ = false;
};

}  // namespace ui
