#pragma once

#include <memory>
#include <vector>

#include "platform/layers/Layer.h"

namespace ui {

class PaintList;

// Paints the screen into a bitmap, and later repaints only areas that have changed.
class ScreenPicture {
public:
    ScreenPicture();
    ~ScreenPicture();

    // Paints these layers, from back to front, on a black background. Returns the repainted areas, in pixels.
    std::vector<Rect> update(const std::vector<Ref<Layer>>& layers, Size size, double scale);

    const Ref<Bitmap>& bitmap() const { return bitmap_; }

private:
    Ref<Bitmap> bitmap_;
    std::unique_ptr<Canvas> canvas_;
    std::unique_ptr<PaintList> shown_;
};

}  // namespace ui
