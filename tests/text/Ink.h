#pragma once

#include "platform/graphics/Canvas.h"

namespace ui {

// Returns the bounds of the drawn pixels. Also finds those outside the text's size, within a wide margin.
inline Rect inkOf(Size size, const std::function<void(Canvas&)>& draw) {
    constexpr double margin = 200;
    auto image = render({size.width + 2 * margin, size.height + 2 * margin}, 1, [&](Canvas& canvas) {
        canvas.transform(Transform::translation(margin, margin));
        draw(canvas);
    });
    Rect ink = Rect::null();
    for (int y = 0; y < image->bitmap()->height(); y++) {
        for (int x = 0; x < image->bitmap()->width(); x++) {
            if (image->bitmap()->color(x, y).alpha > 0.3) ink = ink.united({x - margin, y - margin, 1, 1});
        }
    }
    return ink;
}

}  // namespace ui
