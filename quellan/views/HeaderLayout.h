#pragma once

#include "platform/views/View.h"

namespace quellan {

// What the headers of collections and tables have in common: a line along the top edge, from side to side but for the
// left and right inset, and content inside the margins and below that line.

inline constexpr double headerSeparatorHeight = 0.5;

void placeHeaderSeparator(ui::View& separator, const ui::View& header, const ui::EdgeInsets& inset);
ui::Rect headerContentRect(const ui::View& header);

}  // namespace quellan
