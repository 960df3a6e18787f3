#pragma once

#include <vector>

#include "platform/base/NotificationCenter.h"
#include "quellan/today/AnyTodayCardCellOverlay.h"

namespace quellan {

// Overlays of cards that have left the screen, for the next ones of their kind. It is emptied when memory is short.
class TodayCardOverlayReusePool {
public:
    explicit TodayCardOverlayReusePool(size_t limit = 10);

    // The one that has waited longest, else a new one. None for an unknown kind.
    Ref<AnyTodayCardCellOverlay> dequeueOverlay(TodayCardOverlay::Kind kind);
    void enqueue(Ref<AnyTodayCardCellOverlay> overlay);  // always fewer than the limit are kept

private:
    const size_t limit_;
    std::vector<Ref<AnyTodayCardCellOverlay>> stack_;  // the oldest first
    const ui::Subscription memoryWarning_;
};

}  // namespace quellan
