#pragma once

#include "platform/base/MainQueue.h"

namespace ui {

// Hides controls after some time without use. Its destructor stops it.
class HideTimer {
public:
    ~HideTimer() { stop(); }

    void start(double seconds, std::function<void()> hide) {  // restarts a running timer
        stop();
        task_ = MainQueue::after(seconds, std::move(hide));
    }
    void stop() {
        if (task_) task_->cancel();
    }
    bool isRunning() const { return task_ && task_->isPending(); }

private:
    Ref<Task> task_;
};

}  // namespace ui
