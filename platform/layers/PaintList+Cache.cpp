/*
 * Turns layers into bitmaps that can be reused, and adds such bitmaps to a paint list. addCached()
 * keeps one image of a layer with its sublayers: a second list collects the steps, which are
 * measured and then painted into a bitmap. addDrawing() does the same for the result of a layer's
 * draw(), or leaves draw() to the moment of painting. Both check the size before they allocate a
 * bitmap, and keep their results in the layer's cache together with the scale.
 */
#include <algorithm>
#include <cmath>

#include "platform/graphics/PixelMemory.h"
#include "platform/layers/LayerParts.h"
#include "platform/layers/PaintList.h"
#include "platform/layers/RunningAnimation.h"

namespace ui {

namespace {

constexpr double maxPixels = 8e6;  // larger drawings aren't cached, but drawn again whenever their area is repainted

constexpr Rect everywhere{-1e6, -1e6, 2e6, 2e6};

// Extends an area in points to whole pixels.
Rect pixelsAround(const Rect& area, double scale) {
    double left = std::floor(area.minX() * scale + 1e-6), top = std::floor(area.minY() * scale + 1e-6);
    double right = std::ceil(area.maxX() * scale - 1e-6), bottom = std::ceil(area.maxY() * scale - 1e-6);
    return {left / scale, top / scale, (right - left) / scale, (bottom - top) / scale};
}

// At scale 2, 2000 × 1000 points are exactly 8 million pixels, which is already too large.
bool isCacheable(const Rect& area, double scale) {
    return area.width * scale * area.height * scale < maxPixels;  // false for NaN
}

// Expects an area from pixelsAround(). Its size times the scale can be slightly below a whole
// number, so that truncating instead of rounding would lose a row or column.
Ref<Bitmap> bitmapFor(const Rect& area, double scale) {
    return make<Bitmap>(int(std::lround(area.width * scale)), int(std::lround(area.height * scale)));
}

}  // namespace

// Whether an image of the layer can be cached: no sublayer animates, and nothing blurs the content behind the layer.
bool PaintList::isStill(const Layer& layer) {
    if (layer.backdrop()) return false;
    return std::ranges::all_of(layer.sublayers_, [](const Ref<Layer>& each) {
        // The animations of the layer passed in first aren't looked at here; addCached() checks
        // those itself.
        return each->isHidden_ || (!isMoving(each->animations_) && isStill(*each));
    });
}

// Clears the marks of the layer and its sublayers once a new image shows their current state.
// Descending ends at an unmarked layer, so a marked layer below that one would stay marked.
void PaintList::markUnchanged(Layer& layer) {
    if (!layer.hasChangedInside_) return;
    layer.hasChangedInside_ = false;
    for (const auto& sublayer : layer.sublayers_) {
        // Painting has updated the images of visible sublayers. If a sublayer is still marked, its image is outdated.
        if (sublayer->hasChangedInside_ && sublayer->cache_) sublayer->cache_->whole = {};
        markUnchanged(*sublayer);
    }
}

// Returns false if the layer can't be cached.
bool PaintList::addCached(Layer& layer, const Place& place) {
    // Moving a layer can reuse its image, but an animation that changes what the image shows would
    // outdate it with each frame.
    bool changesItself = layer.animations_ && std::ranges::any_of(*layer.animations_, [](const auto& each) {
                             return !each.hasEnded && !isPlacement(each.basic.property);
                         });
    if (changesItself) return false;
    if (!layer.cache_) layer.cache_ = std::make_unique<Layer::Cache>();
    Layer::Cache::Entry& whole = layer.cache_->whole;
    double scale = canvas_.scale();
    if (layer.hasChangedInside_ || whole.scale != scale) {
        // Dropping the old image first ensures that none remains if one of the following checks
        // fails.
        whole = {};
        if (!isStill(layer)) return false;
        unsigned changesBefore = Layer::changes_;
        // Collecting the steps paints nothing on this canvas. It provides the scale and the pixel
        // grid, so one pixel is enough.
        Canvas measure(make<Bitmap>(1, 1), scale);
        PaintList inside(measure, everywhere);
        Place upright =
            inside.place(layer, Transform::translation(-layer.bounds_.x, -layer.bounds_.y), rootPlace(everywhere));
        // Must not call addCached() for this layer, which would start over without end. Sublayers
        // can still use their own images.
        inside.addUncached(layer, upright);
        Rect area = pixelsAround(inside.area(), scale);
        // There is nothing to show, so the layer is done without a step.
        if (area.isEmpty()) return true;
        if (!isCacheable(area, scale)) return false;
        Layer::Cache::Entry painted{bitmapFor(area, scale), area, scale};
        Canvas canvas(painted.pixels, scale);
        canvas.transform(Transform::translation(-area.x, -area.y));
        inside.paint(canvas);
        // The image is shown in either case. Marks that stay set let the next call paint it again.
        if (Layer::changes_ == changesBefore) markUnchanged(layer);  // otherwise draw() has changed a layer
        whole = painted;
    }
    addPixels(layer, place, *whole.pixels, scale, whole.area);
    return true;
}

// Shows images of earlier states in front of the layer, each as opaque as its animation says. An
// image keeps its own size, even if the layer has been resized.
void PaintList::addPreviousAppearance(Layer& layer, const Place& place) {
    if (!layer.animations_) return;
    for (const auto& animation : *layer.animations_) {
        if (!animation.previousAppearance) continue;
        const Image& image = *animation.previousAppearance;
        double opacity = std::get<double>(animation.value(0.0));
        addPixels(layer, place, *image.bitmap(), image.scale(), {{}, image.size()}, opacity);
    }
}

// The drawing is cached unless draw() has changed the layer, such as by setNeedsDisplay().
Ref<Bitmap> PaintList::redraw(Layer& layer, const Rect& area) const {
    double scale = canvas_.scale();
    Layer::Cache::Entry drawn{bitmapFor(area, scale), area, scale};
    Canvas canvas(drawn.pixels, scale);
    canvas.transform(Transform::translation(-layer.bounds_.x - area.x, -layer.bounds_.y - area.y));
    std::uint64_t version = layer.version_;
    layer.draw(canvas);
    if (!canvas.hasDrawn()) PixelMemory::markClear(*drawn.pixels);
    bool isCurrent = layer.version_ == version;
    layer.drawsNothing_ = isCurrent && !canvas.hasDrawn();
    layer.cache_->drawing = isCurrent ? drawn : Layer::Cache::Entry();
    layer.cache_->drawnSize = layer.bounds_.size();
    return drawn.pixels;
}

void PaintList::addDrawing(Layer& layer, const Place& place) {
    if (layer.drawsNothing_) return;
    if (layer.owner_ && !layer.owner_->cachesDrawing()) {
        Rect frame(place.bounds.origin(), layer.bounds_.size());
        Rect reached = touchedPixels(place.toCanvas.apply(frame.inset(-textOverhang, -textOverhang)));
        addStep(Kind::drawing, layer, place, frame, place.innerClip, reached);
        return;
    }
    double scale = canvas_.scale();
    Rect area = pixelsAround(layer.drawnArea(), scale);
    // Comes before drawing, so that draw() isn't called for a layer that is covered or out of
    // sight.
    Step* step = addStep(Kind::bitmap, layer, place, area.offset(place.bounds.x, place.bounds.y), place.innerClip);
    if (!step) return;
    if (!isCacheable(area, scale)) {
        step->kind = Kind::drawing;
        return;
    }
    if (!layer.cache_) layer.cache_ = std::make_unique<Layer::Cache>();
    Layer::Cache& cache = *layer.cache_;
    bool isMoving = layer.animations_ && std::ranges::any_of(*layer.animations_, [&](const auto& each) {
                        return !each.hasEnded && layer.drawsWith(each.basic.property);
                    });
    if (isMoving || cache.drawing.scale != scale || cache.drawnSize != layer.bounds_.size()) {
        step->pixels = redraw(layer, area);
    } else {
        step->pixels = cache.drawing.pixels;
    }
    // Whether draw() paints something is known only after calling it. The step is still the last
    // one, so it can be removed again.
    if (layer.drawsNothing_) {
        cache.drawing = {};
        steps_.pop_back();
    } else {
        step->pixelScale = scale;
        step->version = step->pixels->version();
    }
}

// Clips to the outer clip, not to the layer's own bounds, because the image may include a shadow
// and has the layer's mask applied already.
void PaintList::addPixels(Layer& layer, const Place& place, const Bitmap& pixels, double scale,
                          const Rect& relativeArea, double alpha) {
    Rect rect = relativeArea.offset(place.bounds.x, place.bounds.y);
    if (Step* step = addStep(Kind::bitmap, layer, place, rect, place.clip)) {
        step->pixels = &pixels;
        step->pixelScale = scale;
        step->version = pixels.version();
        step->alpha = alpha;
    }
}

}  // namespace ui
