#pragma once

#include "platform/base/MainQueue.h"

namespace ui {

// Takes controls away that nobody has used for a while. It ends with its owner.
class HideTimer {
public:
    ~HideTimer() { stop(); }

    void start(double seconds, std::function<void()> hide) {  // over again, if it runs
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
