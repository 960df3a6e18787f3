/*
 * Places the screenshots in a single horizontal line and converts between scroll offsets and
 * items. Both conversions walk through the items from the first one until frame() finds no more.
 */
#include "quellan/product/ScreenshotShelfCollectionViewFlowLayout.h"

#include <cmath>

namespace quellan {

ScreenshotShelfCollectionViewFlowLayout::ScreenshotShelfCollectionViewFlowLayout() {
    setScrollDirection(ui::ScrollDirection::horizontal);
    setMaximumItemsPerLine(1);
}

std::optional<ui::Rect> ScreenshotShelfCollectionViewFlowLayout::frame(int item) {
    auto place = layoutAttributesForItem({0, item});
    return place ? std::optional(place->frame) : std::nullopt;
}

double ScreenshotShelfCollectionViewFlowLayout::restingOffset(int item) {
    auto frame = this->frame(item);
    return frame ? frame->x - sectionInset().left : 0;
}

// Offsets at or beyond either end are kept. With an inset of 20, widths of 100 and a spacing of
// 10, items 0 and 1 rest at 0 and 110: a slow drag to 60 goes on to 110, one to 50 returns to 0,
// and a tie at 55 goes on.
ui::Point ScreenshotShelfCollectionViewFlowLayout::targetContentOffset(ui::Point proposed, ui::Point velocity) {
    if (!collectionView() || proposed.x <= 0) return proposed;
    double end = std::floor(collectionViewContentSize().width) - collectionView()->bounds().width;
    if (proposed.x >= end) return proposed;
    for (int item = 0; auto frame = this->frame(item); ++item) {
        double start = restingOffset(item), next = start + frame->width + minimumLineSpacing();
        if (proposed.x >= next) continue;
        bool isNextNearer = next - proposed.x <= proposed.x - start;
        bool goesOn = velocity.x == 0 ? isNextNearer : velocity.x > 0;
        return {goesOn ? next : start, proposed.y};
    }
    return proposed;
}

// Offsets are sums of fractional widths, so equal ones can differ slightly.
int ScreenshotShelfCollectionViewFlowLayout::itemInFront(double offset) {
    constexpr double tolerance = 0.5;
    if (!collectionView() || offset <= tolerance) return 0;
    // At the end, the last items may never reach their resting offsets, so the loop then runs to
    // the last one. The check above comes first, so an unscrolled row that fits completely still
    // reports item 0.
    bool isAtEnd = collectionViewContentSize().width <= offset + collectionView()->bounds().width + tolerance;
    int item = 0;
    while (frame(item + 1) && (isAtEnd || restingOffset(item + 1) <= offset + tolerance)) ++item;
    return item;
}

}  // namespace quellan
