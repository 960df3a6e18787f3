/*
 * Configures the text view at creation, so that overlong text is cut at its end.
 */
#include "quellan/podcast/DescriptionView.h"

namespace quellan {

DescriptionView::DescriptionView() {
    setLineBreak(ui::LineBreak::truncateTail);
    setDetectedKinds({ui::TextDetection::link, ui::TextDetection::phoneNumber});
}

}  // namespace quellan
