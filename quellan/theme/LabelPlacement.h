#pragma once

#include "platform/text/Label.h"

namespace quellan {

// Texts stand by their baselines: the left end of the label's first one comes to this point.
void placeLabel(ui::View& label, ui::Point firstBaseline, ui::Size size);

double betweenBaselines(double textHeight, const ui::Font& font);  // from the first one to the last

bool isCut(const ui::Label& label);  // in the room that it was given

ui::Rect marginRect(const ui::View& view);  // its bounds less its layout margins

}  // namespace quellan
