#pragma once

#include <string>

#include "platform/graphics/Geometry.h"

namespace quellan {

// The proportions of a picture or video, known before it is loaded. 32:18 is not equal to 16:9.
struct AspectRatio {
    double horizontal = 0, vertical = 0;

    ui::Size sizeFitting(ui::Size room) const;                                    // the largest inside
    ui::Size sizeFilling(ui::Size room) const;                                    // the smallest that covers it
    ui::Size sizeAcross(double width, const ui::EdgeInsets& margins = {}) const;  // from one side to the other

    std::string description() const;  // "4:3"

    bool operator==(const AspectRatio&) const = default;

private:
    ui::Size sizeForHeight(double height) const;
    ui::Size sizeForWidth(double width) const;
};

}  // namespace quellan
