#include "platform/controllers/InputPage.h"

#include <utility>

#include "platform/base/MainQueue.h"

namespace ui {

void InputPage::tellWaiting() {
    if (waiting_.empty()) return;
    auto tell = [waiting = std::exchange(waiting_, {})] {
        for (const auto& handler : waiting) handler();
    };
    MainQueue::post([tell] { MainQueue::post(tell); });  // the button's handler is posted in between
}

}  // namespace ui
