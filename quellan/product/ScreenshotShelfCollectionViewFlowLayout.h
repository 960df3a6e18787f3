#pragma once

#include "platform/lists/FlowLayout.h"
#include "quellan/Kit.h"

namespace quellan {

// The layout of ScreenshotRow, which scrolls horizontally. A drag stops with a whole screenshot at the leading edge:
// the nearest one or, after a quick drag, the next in its direction. At the end of the row, it may be truncated.
class ScreenshotShelfCollectionViewFlowLayout : public ui::FlowLayout {
public:
    ScreenshotShelfCollectionViewFlowLayout();

    double restingOffset(int item);  // with the item at the leading edge; may exceed the scroll range
    int itemInFront(double offset);  // at the leading edge; the last item if scrolled to the end

    ui::Point targetContentOffset(ui::Point proposed, ui::Point velocity) override;

private:
    std::optional<ui::Rect> frame(int item);
};

}  // namespace quellan
