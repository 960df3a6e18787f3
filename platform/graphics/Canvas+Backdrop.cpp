/*
 * Paints a blurred, styled copy of what the canvas shows so far into a shape. drawBackdrop() has
 * blocksBelow() merge the target and the open groups at a quarter of their size, sends the result
 * through styledBackdrop() and fills the shape with the enlarged bitmap. Until that last step,
 * positions are counted in blocks of 4 × 4 pixels.
 */
#include <cairo.h>

#include "platform/graphics/CanvasState.h"
#include "platform/graphics/PixelLoops.h"

namespace ui {

namespace {

Ref<Bitmap> styledBackdrop(const Ref<Bitmap>& below, double radius, const BackdropStyle& style) {
    Ref<Bitmap> result = blurred(below, radius);
    if (style.saturation != 1) result = saturated(*result, style.saturation);
    if (style.tint) {
        Canvas canvas(result, 1);
        canvas.setFillColor(*style.tint);
        canvas.fill(Rect(0, 0, result->width(), result->height()));
    }
    return result;
}

}  // namespace

Ref<Bitmap> Canvas::State::blocksBelow(const Blocks& area) const {
    Ref<Bitmap> below = shrunkFourTimes(*levels[0].bitmap, 4 * area.left, 4 * area.top, area.width(), area.height());
    cairo_t* context = cairo_create(below->surface());
    for (size_t i = 1; i < levels.size(); ++i) {
        const Level& group = levels[i];
        // Exact divisions, since beginGroup() places groups on multiples of 4: a group at x = 8
        // that is 16 pixels wide has 2 and 6 as its edges.
        Blocks shared{std::max(area.left, group.x / 4), std::max(area.top, group.y / 4),
                      std::min(area.right, (group.x + group.bitmap->width()) / 4),
                      std::min(area.bottom, (group.y + group.bitmap->height()) / 4)};
        if (shared.width() <= 0 || shared.height() <= 0) continue;
        Ref<Bitmap> part = shrunkFourTimes(*group.bitmap, 4 * shared.left - group.x, 4 * shared.top - group.y,
                                           shared.width(), shared.height());
        cairo_set_source_surface(context, part->surface(), shared.left - area.left, shared.top - area.top);
        cairo_paint(context);
    }
    cairo_destroy(context);
    return below;
}

void Canvas::drawBackdrop(const Rect& rect, const CornerShape& corners, const BackdropStyle& style,
                          const Rect& source) {
    Rect pixels = state_->pixelRect(rect).intersection(state_->visiblePixels());
    if (pixels.isEmpty()) return;
    double radius = style.blurRadius * state_->pixelsPerPoint() / 4;
    int reach = blurReach(radius), margin = reach + 1;  // enlarged() reads one more pixel on each side
    State::Blocks area{int(std::floor(pixels.minX() / 4)) - margin, int(std::floor(pixels.minY() / 4)) - margin,
                       int(std::ceil(pixels.maxX() / 4)) + margin, int(std::ceil(pixels.maxY() / 4)) + margin};
    Ref<Bitmap> below = state_->blocksBelow(area);
    if (!source.isNull()) {
        // Its edges are rounded inward, so that no block reaches beyond the source: a left edge at
        // pixel 10 gives block 3, which begins at pixel 12.
        Rect inside = state_->pixelRect(source);
        extendEdges(*below, int(std::ceil(inside.minX() / 4)) - area.left, int(std::ceil(inside.minY() / 4)) - area.top,
                    int(std::floor(inside.maxX() / 4)) - area.left, int(std::floor(inside.maxY() / 4)) - area.top);
    }
    Ref<Bitmap> backdrop = enlarged(*styledBackdrop(below, radius, style));  // begins at the center of a block

    // The blend mode has to be set before setSource(), which hands it to Cairo.
    save();
    setBlendMode(BlendMode::copy);  // replaces the content behind it
    // With a reach of 3 and a left edge at pixel 40, the area begins at block 10 - 4 = 6 and the
    // backdrop at pixel 4 × 9 + 2 = 38, just before the edge.
    state_->setSource(*backdrop, 4 * (area.left + reach) + 2, 4 * (area.top + reach) + 2);
    state_->fillShape(aligned(rect), corners);
    restore();
}

}  // namespace ui
