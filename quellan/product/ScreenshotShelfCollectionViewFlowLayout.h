#pragma once

#include "platform/lists/FlowLayout.h"
#include "quellan/Kit.h"

namespace quellan {

// The layout of ScreenshotRow, which scrolls horizontally. A drag stops with a whole screenshot in front: the nearest
// one or, after a quick drag, the next in its direction. At the end of the row, the front one may be truncated.
class ScreenshotShelfCollectionViewFlowLayout : public ui::FlowLayout {
public:
    ScreenshotShelfCollectionViewFlowLayout();

    double restingOffset(int item);  // at which the item is in front; may exceed the scroll range
    int itemInFront(double offset);  // the last item if scrolled to the end

    ui::Point targetContentOffset(ui::Point proposed, ui::Point velocity) override;

private:
    std::optional<ui::Rect> frame(int item);
};

}  // namespace quellan
