#pragma once

#include "platform/lists/FlowLayout.h"
#include "quellan/Kit.h"

namespace quellan {

// The layout of ScreenshotsGalleryViewController, which scrolls horizontally. A drag ends with a screenshot in the
// center of the screen: the nearest one or, after a short quick drag, the next.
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
    void centerVertically(ui::LayoutAttributes& item) const;

    std::optional<int> itemAtInitialScroll_;
};

}  // namespace quellan
