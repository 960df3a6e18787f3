#pragma once

#include <memory>
#include <vector>

#include "platform/layers/Layer.h"

namespace ui {

class PaintList;

// The picture of a screen, which is kept up to date: only what has changed is painted anew.
class ScreenPicture {
public:
    ScreenPicture();
    ~ScreenPicture();

    // Shows these layers, back to front, before black. Gives the areas that were painted anew, in pixels.
    std::vector<Rect> update(const std::vector<Ref<Layer>>& layers, Size size, double scale);

    const Ref<Bitmap>& bitmap() const { return bitmap_; }

private:
    Ref<Bitmap> bitmap_;
    std::unique_ptr<Canvas> canvas_;
    std::unique_ptr<PaintList> shown_;
};

}  // namespace ui
