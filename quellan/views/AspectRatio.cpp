/*
 * Derives sizes from a ratio of two sides; a ratio whose divisor is zero counts as 0, so nothing
 * divides by zero.
 */
#include "quellan/views/AspectRatio.h"

#include <algorithm>

#include "platform/base/Text.h"

namespace quellan {

namespace {

double ratio(double width, double height) { return height == 0 ? 0 : width / height; }

}  // namespace

// Compares the two proportions to find the side that runs out first: 16:9 in a room of 100 by 100
// takes the full width and becomes 100 by 56.25.
ui::Size AspectRatio::sizeFitting(ui::Size room) const {
    bool isHeightShort = ratio(horizontal, vertical) < ratio(room.width, room.height);
    return isHeightShort ? sizeForHeight(room.height) : sizeForWidth(room.width);
}

// The comparison is turned around here: 16:9 over 100 by 100 takes the full height and becomes
// about 177.8 by 100.
ui::Size AspectRatio::sizeFilling(ui::Size room) const {
    bool isHeightLong = ratio(room.width, room.height) < ratio(horizontal, vertical);
    return isHeightLong ? sizeForHeight(room.height) : sizeForWidth(room.width);
}

// Margins wider than `width` give an empty size instead of a negative one.
ui::Size AspectRatio::sizeAcross(double width, const ui::EdgeInsets& margins) const {
    return sizeForWidth(std::max(width - margins.left - margins.right, 0.0));
}

ui::Size AspectRatio::sizeForHeight(double height) const { return {ratio(horizontal, vertical) * height, height}; }

ui::Size AspectRatio::sizeForWidth(double width) const { return {width, ratio(vertical, horizontal) * width}; }

std::string AspectRatio::description() const { return ui::numberText(horizontal) + ":" + ui::numberText(vertical); }

}  // namespace quellan
