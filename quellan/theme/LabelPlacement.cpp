#include "quellan/theme/LabelPlacement.h"

#include "platform/text/TextMeasure.h"

namespace quellan {

void placeLabel(ui::View& label, ui::Point firstBaseline, ui::Size size) {
    label.setFrame({firstBaseline.x, firstBaseline.y - label.firstBaselineFromTop(), size.width, size.height});
}

double betweenBaselines(double textHeight, const ui::Font& font) {
    return textHeight - font.ascender() + font.descender();
}

// One line more than it shows tells it: all of them can take seconds.
bool isCut(const ui::Label& label) {
    int lines = label.numberOfLines();
    ui::Rect frame = label.frame();
    return lines > 0 && label.text() &&
           ui::textSize(*label.text(), label.font(), frame.width, lines + 1).height > frame.height;
}

ui::Rect marginRect(const ui::View& view) { return view.bounds().inset(view.layoutMargins()); }

}  // namespace quellan
