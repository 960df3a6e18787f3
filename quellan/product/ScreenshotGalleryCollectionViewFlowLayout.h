#pragma once

#include "platform/lists/FlowLayout.h"
#include "quellan/Kit.h"

namespace quellan {

// Pictures in the middle of the screen, one after the other. A drag ends with one of them in the middle, and a short
// quick one with the next.
class ScreenshotGalleryCollectionViewFlowLayout : public ui::FlowLayout {
public:
    ScreenshotGalleryCollectionViewFlowLayout();

    std::optional<int> itemInMiddle();
    void willBeginDragging() { itemAtInitialScroll_ = itemInMiddle(); }

    std::optional<std::vector<ui::LayoutAttributes>> layoutAttributesForElements(const ui::Rect& rect) override;
    std::optional<ui::LayoutAttributes> layoutAttributesForItem(ui::IndexPath path) override;
    ui::Point targetContentOffset(ui::Point proposed, ui::Point velocity) override;

private:
    std::optional<ui::Rect> frame(int item);
    void centre(ui::LayoutAttributes& item) const;

    std::optional<int> itemAtInitialScroll_;
};

}  // namespace quellan
