#pragma once

#include <optional>

#include "platform/graphics/Geometry.h"

namespace ui {

// The device's screen. The host and tests set what it is like.
class Screen {
public:
    static Screen& main();

    double scale() const { return scale_; }  // pixels per point
    void setScale(double scale) { scale_ = scale; }

    double displayScale() const { return displayScale_.value_or(scale_); }  // 0: unknown
    void setDisplayScale(std::optional<double> scale) { displayScale_ = scale; }

    Rect bounds() const { return bounds_; }
    void setBounds(const Rect& bounds) { bounds_ = bounds; }
    Rect referenceBounds() const;  // upright, however the device is held

private:
    double scale_ = 2;
    std::optional<double> displayScale_;
    Rect bounds_{0, 0, 375, 667};
};

}  // namespace ui
