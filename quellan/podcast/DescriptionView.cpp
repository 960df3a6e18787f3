#include "quellan/podcast/DescriptionView.h"

namespace quellan {

DescriptionView::DescriptionView() {
    setLineBreak(ui::LineBreak::truncateTail);
    setDetects({ui::TextDetection::link, ui::TextDetection::phoneNumber});
}

}  // namespace quellan
