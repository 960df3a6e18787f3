#include "quellan/theme/LabelPlacement.h"

#include "platform/text/TextMeasure.h"

namespace quellan {

void placeLabel(ui::View& label, ui::Point firstBaseline, ui::Size size) {
    label.setFrame({firstBaseline.x, firstBaseline.y - label.firstBaselineFromTop(), size.width, size.height});
}

double betweenBaselines(double textHeight, const ui::Font& font) {
    return textHeight - font.ascender() + font.descender();
}

// Measures only one line more than the label shows: measuring a long text entirely can take seconds.
bool isTextTruncated(const ui::Label& label) {
    int lines = label.numberOfLines();
    ui::Rect frame = label.frame();
    return lines > 0 && label.text() &&
           ui::textSize(*label.text(), label.font(), frame.width, lines + 1).height > frame.height;
}

ui::Rect marginRect(const ui::View& view) { return view.bounds().inset(view.layoutMargins()); }

}  // namespace quellan
