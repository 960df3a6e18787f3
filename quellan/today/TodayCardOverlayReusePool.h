#pragma once

#include <vector>

#include "platform/base/NotificationCenter.h"
#include "quellan/today/AnyTodayCardCellOverlay.h"

namespace quellan {

// Retains the overlays of cards that are no longer visible, so that other cards can reuse them. Emptied on low memory.
class TodayCardOverlayReusePool {
public:
    explicit TodayCardOverlayReusePool(size_t limit = 10);

    // Returns the oldest overlay of this kind, or else a new one; null for unknown kinds.
    Ref<AnyTodayCardCellOverlay> dequeueOverlay(TodayCardOverlay::Kind kind);
    void enqueue(Ref<AnyTodayCardCellOverlay> overlay);  // no-op if limit - 1 overlays are retained

private:
    const size_t limit_;
    std::vector<Ref<AnyTodayCardCellOverlay>> stack_;  // the oldest first
    const ui::Subscription memoryWarning_;
};

}  // namespace quellan
