#pragma once

#include <functional>
#include <optional>

#include "platform/base/Observable.h"
#include "platform/graphics/Geometry.h"

namespace ui {

// The screen of the device. Its properties are set by Display, or by a host or test that runs without one.
class Screen {
public:
    static Screen& main();

    double scale() const { return scale_; }  // pixels per point
    void setScale(double scale);

    double displayScale() const { return displayScale_.value_or(scale_); }  // scale() unless set, where 0 means unknown
    void setDisplayScale(std::optional<double> scale);

    Rect bounds() const { return bounds_; }
    void setBounds(const Rect& bounds);
    Rect referenceBounds() const;  // in portrait orientation, however the device is held

    // Calls the handler after each change of a property.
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
