/*
 * Keeps a bitmap in step with the layers by repainting just the differences. update() builds a new
 * PaintList, compares it with the list of the previous call, paints the differing areas through a
 * clip, and stores the new list for the next call. A new size or scale replaces the bitmap and
 * discards the stored list, so everything is painted again.
 */
#include "platform/layers/ScreenPicture.h"

#include <cmath>

#include "platform/graphics/PixelMemory.h"
#include "platform/layers/PaintList.h"

namespace ui {

namespace {

Path pathOf(const std::vector<Rect>& areas) {
    Path path;
    for (const Rect& area : areas) {
        path.moveTo(area.origin());
        path.lineTo({area.maxX(), area.minY()});
        path.lineTo({area.maxX(), area.maxY()});
        path.lineTo({area.minX(), area.maxY()});
        path.close();
    }
    return path;
}

// Removes rounding errors from areas that consist of whole pixels.
Rect inWholePixels(const Rect& area) {
    double left = std::round(area.minX()), top = std::round(area.minY());
    return {left, top, std::round(area.maxX()) - left, std::round(area.maxY()) - top};
}

}  // namespace

ScreenPicture::ScreenPicture() = default;
ScreenPicture::~ScreenPicture() = default;

std::vector<Rect> ScreenPicture::update(const std::vector<Ref<Layer>>& layers, Size size, double scale) {
    int width = int(std::lround(size.width * scale)), height = int(std::lround(size.height * scale));
    if (!bitmap_ || bitmap_->width() != width || bitmap_->height() != height || canvas_->scale() != scale) {
        // The old list holds a reference to the canvas that is replaced below, so it has to go
        // first.
        shown_.reset();
        bitmap_ = make<Bitmap>(width, height, Bitmap::Format::opaque);
        PixelMemory::setLimitForScreen(*bitmap_);
        canvas_ = std::make_unique<Canvas>(bitmap_, scale);
    }
    auto list = std::make_unique<PaintList>(*canvas_);
    // Runs from front to back, as PaintList expects, so that covered content can be left out.
    for (auto layer = layers.rbegin(); layer != layers.rend(); ++layer) list->add(**layer);
    list->fillUncovered(Color::black());

    std::vector<Rect> changes = shown_ ? list->changesSince(*shown_) : std::vector{canvas_->visibleRect()};
    if (!changes.empty()) {
        canvas_->save();
        canvas_->clip(pathOf(changes));
        list->paint(*canvas_, changes);
        canvas_->restore();
    }
    list->releaseLayers();
    shown_ = std::move(list);
    // At scale 3, an edge at 1/3 may come out slightly off 1, and rounding makes it exact.
    for (Rect& area : changes) area = inWholePixels(canvas_->toPixels().apply(area));
    return changes;
}

}  // namespace ui
