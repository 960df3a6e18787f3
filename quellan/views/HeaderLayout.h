#pragma once

#include "platform/views/View.h"

namespace quellan {

// Layout shared by headers of collections and tables: a separator along the top edge, with insets on the left and
// right, and content inside the margins and below the separator.

inline constexpr double headerSeparatorHeight = 0.5;

void placeHeaderSeparator(ui::View& separator, const ui::View& header, const ui::EdgeInsets& inset);
ui::Rect headerContentRect(const ui::View& header);

}  // namespace quellan
