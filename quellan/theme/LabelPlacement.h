#pragma once

#include "platform/text/Label.h"

namespace quellan {

// Sets the label's frame so that its first baseline begins at this point.
void placeLabel(ui::View& label, ui::Point firstBaseline, ui::Size size);

double betweenBaselines(double textHeight, const ui::Font& font);  // distance from a text's first baseline to its last

bool isTextTruncated(const ui::Label& label);  // whether the text is truncated at the label's current size

ui::Rect marginRect(const ui::View& view);  // the view's bounds without its layout margins

}  // namespace quellan
