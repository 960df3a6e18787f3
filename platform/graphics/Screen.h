#pragma once

#include <functional>
#include <optional>

#include "platform/base/Observable.h"
#include "platform/graphics/Geometry.h"

namespace ui {

// The device's screen. The host and tests set what it is like.
class Screen {
public:
    static Screen& main();

    double scale() const { return scale_; }  // pixels per point
    void setScale(double scale);

    double displayScale() const { return displayScale_.value_or(scale_); }  // 0: unknown
    void setDisplayScale(std::optional<double> scale);

    Rect bounds() const { return bounds_; }
    void setBounds(const Rect& bounds);
    Rect referenceBounds() const;  // upright, however the device is held

    // Runs after every real change. Windows follow it.
    [[nodiscard]] Subscription observe(std::function<void()> handler) { return handlers_.add(std::move(handler)); }

private:
    template <class T>
    void change(T& field, const T& value);

    double scale_ = 2;
    std::optional<double> displayScale_;
    Rect bounds_{0, 0, 375, 667};
    HandlerList<> handlers_;
};

}  // namespace ui
