/*
 * Asks the presenter for the next page as a vertical list nears its end, and holds back blocks
 * until deceleration is over.
 */
#include "quellan/shelves/InfiniteScrollCoordinator.h"

#include <utility>

namespace quellan {

void InfiniteScrollCoordinator::afterDeceleration(std::function<void()> perform) {
    if (!isDecelerating_) return perform();
    afterDecelerationBlocks_.push_back(std::move(perform));
}

void InfiniteScrollCoordinator::willDecelerate(ui::ScrollView&) { isDecelerating_ = true; }

void InfiniteScrollCoordinator::didDecelerate(ui::ScrollView&) {
    isDecelerating_ = false;
    // Empties the list before running the blocks, so that one of them can add others without
    // disturbing the loop.
    for (const auto& block : std::exchange(afterDecelerationBlocks_, {})) block();
}

// If the content is shorter than distance_, it must be scrolled to its very end.
void InfiniteScrollCoordinator::didScroll(ui::ScrollView& view) {
    auto presenter = isEnabled_ ? presenter_.lock() : nullptr;
    if (!presenter || presenter->isLoading() || !presenter->hasNextPage()) return;
    double content = view.contentSize().height;
    double remaining = content - (view.contentOffset().y + view.frame().height);
    // With distance 500, content 2000 and height 800, loading starts at offset 700.
    if (remaining <= (distance_ < content ? distance_ : 0)) presenter->loadNextPage();
}

}  // namespace quellan
