#pragma once

#include "platform/lists/FlowLayout.h"
#include "quellan/Kit.h"

namespace quellan {

// Screenshots side by side, each as wide as it is. A drag ends with one of them where the first one stands at first, in
// the direction of the finger. The two ends of the row are left as they are.
class ScreenshotShelfCollectionViewFlowLayout : public ui::FlowLayout {
public:
    ScreenshotShelfCollectionViewFlowLayout();

    double restingOffset(int item);  // with this item in front; the row may end before it
    int itemInFront(double offset);  // at the end of the row the last one

    ui::Point targetContentOffset(ui::Point proposed, ui::Point velocity) override;

private:
    std::optional<ui::Rect> frame(int item);
};

}  // namespace quellan
