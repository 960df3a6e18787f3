/*
 * Keeps overlays in a list as cards give them back and hands out the oldest of the wanted kind,
 * creating one only when none is waiting.
 */
#include "quellan/today/TodayCardOverlayReusePool.h"

#include <algorithm>

#include "platform/base/Application.h"

namespace quellan {

TodayCardOverlayReusePool::TodayCardOverlayReusePool(size_t limit)
    : limit_(limit),
      memoryWarning_(ui::NotificationCenter::main().observe(ui::Application::lowMemory,
                                                            [this](const auto&) { stack_.clear(); })) {}

Ref<AnyTodayCardCellOverlay> TodayCardOverlayReusePool::dequeueOverlay(TodayCardOverlay::Kind kind) {
    auto waiting = std::ranges::find(stack_, kind, [](const auto& overlay) { return overlay->kind(); });
    if (waiting == stack_.end()) {
        OverlayViewType type = overlayViewType(kind);
        return type ? type() : nullptr;
    }
    // Takes its own reference first, since erase() destroys the one in the list.
    Ref<AnyTodayCardCellOverlay> overlay = *waiting;
    stack_.erase(waiting);
    return overlay;
}

void TodayCardOverlayReusePool::enqueue(Ref<AnyTodayCardCellOverlay> overlay) {
    // With the default limit of 10, a ninth overlay is still kept and a tenth is dropped.
    if (stack_.size() + 1 < limit_) stack_.push_back(std::move(overlay));
}

}  // namespace quellan
