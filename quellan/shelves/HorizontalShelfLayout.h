#pragma once

#include "platform/graphics/Geometry.h"

namespace quellan {

// The geometry of a row that scrolls sideways: equal items in columns, filled from top to bottom.
struct HorizontalShelfLayout {
    ui::EdgeInsets contentMargin;
    ui::Size itemSize;
    ui::Point itemSpacing;             // x between columns, y between the rows of a column
    bool itemsHaveSeparators = false;  // all but a column's last item reach down to the next, with their divider
    int rowsPerColumn = 1;

    // Of the whole row, however few items there are.
    double height() const {
        return contentMargin.top + rowsPerColumn * itemSize.height + (rowsPerColumn - 1) * itemSpacing.y +
               contentMargin.bottom;
    }

    bool operator==(const HorizontalShelfLayout&) const = default;
};

}  // namespace quellan
