#include "quellan/views/HeaderLayout.h"

#include "quellan/theme/LabelPlacement.h"

namespace quellan {

void placeHeaderSeparator(ui::View& separator, const ui::View& header, const ui::EdgeInsets& inset) {
    ui::Rect bounds = header.bounds();
    separator.setFrame({inset.left, bounds.y, bounds.width - inset.left - inset.right, headerSeparatorHeight});
}

ui::Rect headerContentRect(const ui::View& header) {
    return marginRect(header).inset({headerSeparatorHeight, 0, 0, 0});
}

}  // namespace quellan
