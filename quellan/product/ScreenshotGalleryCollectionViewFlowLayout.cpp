/*
 * Centers gallery items vertically and chooses where a drag comes to rest. willBeginDragging()
 * must run before the drag, because targetContentOffset() compares its target with the item noted
 * there to recognize a short flick.
 */
#include "quellan/product/ScreenshotGalleryCollectionViewFlowLayout.h"

#include <algorithm>

namespace quellan {

ScreenshotGalleryCollectionViewFlowLayout::ScreenshotGalleryCollectionViewFlowLayout() {
    setScrollDirection(ui::ScrollDirection::horizontal);
    // With a single item per column, item order is also horizontal order, on which the searches
    // below rely when they stop at the first match.
    setMaximumItemsPerLine(1);
}

// Frames. Centered vertically, also in a row with higher screenshots.

void ScreenshotGalleryCollectionViewFlowLayout::centerVertically(ui::LayoutAttributes& item) const {
    // Built from the size alone, because the origin of the bounds moves with scrolling. In a
    // height of 600 with insets of 20 above and 40 below, an item 400 high gets y = 290 - 200 =
    // 90.
    ui::Rect area = ui::Rect({}, collectionView()->bounds().size()).inset(sectionInset());
    item.frame.y = area.midY() - item.frame.height / 2;
}

std::optional<std::vector<ui::LayoutAttributes>> ScreenshotGalleryCollectionViewFlowLayout::layoutAttributesForElements(
    const ui::Rect& rect) {
    auto elements = FlowLayout::layoutAttributesForElements(rect);
    if (elements && collectionView())
        std::ranges::for_each(*elements, [this](auto& element) { centerVertically(element); });
    return elements;
}

std::optional<ui::LayoutAttributes> ScreenshotGalleryCollectionViewFlowLayout::layoutAttributesForItem(
    ui::IndexPath path) {
    auto item = FlowLayout::layoutAttributesForItem(path);
    if (item && collectionView()) centerVertically(*item);
    return item;
}

// Skips the vertical centering, as the callers use horizontal values. An empty result ends their
// loops.
std::optional<ui::Rect> ScreenshotGalleryCollectionViewFlowLayout::frame(int item) {
    auto place = FlowLayout::layoutAttributesForItem({0, item});
    return place ? std::optional(place->frame) : std::nullopt;
}

// Empty if the middle falls into a gap: with items at 0 to 100 and 110 to 210, a middle of 105
// belongs to neither.
std::optional<int> ScreenshotGalleryCollectionViewFlowLayout::itemInMiddle() {
    if (!collectionView()) return {};
    double middle = collectionView()->bounds().midX();
    for (int item = 0; auto frame = this->frame(item); ++item)
        if (middle < frame->maxX()) return frame->x <= middle ? std::optional(item) : std::nullopt;
    return {};
}

// The end of a drag.

ui::Point ScreenshotGalleryCollectionViewFlowLayout::targetContentOffset(ui::Point proposed, ui::Point velocity) {
    auto* list = collectionView();
    if (!list || proposed.x + list->bounds().width >= collectionViewContentSize().width) return proposed;

    // At the proposed offset, find the first screenshot whose center is to the right of the left section inset.
    int item = 0;
    for (auto frame = this->frame(item); frame; frame = this->frame(item)) {
        if (proposed.x <= frame->midX() - sectionInset().left) break;
        ++item;
    }
    // The drag would return to its starting item, so its direction moves the target one item on,
    // but not past either end. An empty starting item equals no index, which skips this step.
    if (item == itemAtInitialScroll_ && velocity.x != 0) {
        int last = list->numberOfItems(0) - 1;
        item = std::clamp(item + (velocity.x > 0 ? 1 : -1), 0, last);
    }
    auto frame = this->frame(item);
    return frame ? ui::Point{frame->midX() - list->bounds().width / 2, proposed.y} : proposed;
}

}  // namespace quellan
