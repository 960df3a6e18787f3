#pragma once

#include <string>

#include "platform/graphics/Geometry.h"

namespace quellan {

// The aspect ratio of an image or video, known before it is loaded. 32:18 and 16:9 are not equal.
struct AspectRatio {
    double horizontal = 0, vertical = 0;

    ui::Size sizeFitting(ui::Size room) const;  // the largest size that fits inside
    ui::Size sizeFilling(ui::Size room) const;  // the smallest size that covers `room`
    ui::Size sizeAcross(double width, const ui::EdgeInsets& margins = {}) const;  // fills `width` between the margins

    std::string description() const;  // "4:3"

    bool operator==(const AspectRatio&) const = default;

private:
    ui::Size sizeForHeight(double height) const;
    ui::Size sizeForWidth(double width) const;
};

}  // namespace quellan
