#pragma once

#include "platform/graphics/Geometry.h"

namespace quellan {

// The geometry of a horizontal shelf: items of equal size in columns, which are filled from top to bottom.
struct HorizontalShelfLayout {
    ui::EdgeInsets contentMargin;
    ui::Size itemSize;
    ui::Point itemSpacing;             // x between columns, y between the rows of a column
    bool itemsHaveSeparators = false;  // extends items down to the next row, for a divider
    int rowsPerColumn = 1;

    // The height of the shelf, which does not depend on the number of items.
    double height() const {
        return contentMargin.top + rowsPerColumn * itemSize.height + (rowsPerColumn - 1) * itemSpacing.y +
               contentMargin.bottom;
    }

    bool operator==(const HorizontalShelfLayout&) const = default;
};

}  // namespace quellan
