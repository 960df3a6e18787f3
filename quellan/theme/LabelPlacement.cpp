#include "quellan/theme/LabelPlacement.h"

namespace quellan {

void placeLabel(ui::View& label, ui::Point firstBaseline, ui::Size size) {
    label.setFrame({firstBaseline.x, firstBaseline.y - label.firstBaselineFromTop(), size.width, size.height});
}

double betweenBaselines(double textHeight, const ui::Font& font) {
    return textHeight - font.ascender() + font.descender();
}

ui::Rect marginRect(const ui::View& view) { return view.bounds().inset(view.layoutMargins()); }

}  // namespace quellan
