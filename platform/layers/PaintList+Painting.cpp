/*
 * Paints the collected steps on a canvas. The list starts with the frontmost step, so painting
 * runs from its end to its beginning, and a group's start is reached before its end. Steps outside
 * the areas to repaint are skipped, groups as a whole. Each remaining step sets up clip,
 * transform, opacity and blend mode between save() and restore(), and is then drawn according to
 * its kind.
 */
#include <algorithm>

#include "platform/layers/PaintList.h"

namespace ui {

namespace {

// The color that results from painting `front` over `back`.
Color blended(const Color& front, const Color& back) {
    double rest = back.alpha * (1 - front.alpha), alpha = front.alpha + rest;
    if (!(alpha > 0)) return Color::clear();
    auto mixed = [&](double a, double b) { return (a * front.alpha + b * rest) / alpha; };
    return {mixed(front.red, back.red), mixed(front.green, back.green), mixed(front.blue, back.blue), alpha};
}

}  // namespace

void PaintList::paint(Canvas& canvas, const std::vector<Rect>& areas) const {
    for (size_t left = steps_.size(); left > 0; --left) {
        const Step& step = steps_[left - 1];
        if (step.kind == Kind::nothing) continue;
        if (std::ranges::none_of(areas, [&](const Rect& area) { return area.intersects(step.area); })) {
            // Skips the group including its end. With the start at index 9 and a length of 5, the
            // end is at 4: left drops from 10 to 5, then to 4, and index 3 is next.
            if (step.kind == Kind::groupStart) left -= step.length;
        } else if (step.kind == Kind::groupStart) {
            canvas.beginGroup(step.area);
        } else if (step.kind == Kind::groupEnd) {
            Path mask;
            if (step.isMasked) mask = step.corners.path(step.rect);
            // On whole pixels, the rectangle is already in canvas coordinates. Otherwise it is in
            // those of the layer.
            if (!step.isOnPixels) mask = mask.transformed(step.toCanvas);
            canvas.endGroup(step.alpha, step.mode, step.isMasked ? &mask : nullptr);
        } else {
            paint(step, canvas);
        }
    }
}

void PaintList::paint(const Step& step, Canvas& canvas) const {
    bool isPlain = step.kind == Kind::background && step.isOnPixels && step.corners.isSquare();
    canvas.save();
    // The clip is in canvas coordinates, so it has to be set before the transform.
    if (step.isClipped && !isPlain) canvas.clip(step.clip);  // a plain step fills step.area, which is clipped
    // Rectangles on whole pixels are already placed on the canvas and must not be transformed
    // twice, whereas draw() expects the layer's own coordinates.
    if (!step.isOnPixels || step.kind == Kind::drawing) canvas.transform(step.toCanvas);
    canvas.setAlpha(step.alpha);
    canvas.setBlendMode(step.mode);
    canvas.setFillColor(step.color);
    switch (step.kind) {
        case Kind::shadow:
            drawShadow(step, canvas);
            break;
        case Kind::background:
            if (step.corners.isSquare()) {
                canvas.fill(isPlain ? step.area : step.rect);
            } else {
                canvas.fillRounded(step.rect, step.corners);
            }
            break;
        case Kind::backdrop:
            drawBackdrop(step, canvas);
            break;
        case Kind::contents:
            // Null if a view's draw() has removed the image since the step was added.
            if (Ref<Image> image = step.layer->contents())
                canvas.drawFitted(*image, step.rect, step.part, step.corners, step.isResizing);
            break;
        case Kind::bitmap:
            canvas.drawBitmap(*step.pixels, step.pixelScale, step.rect.origin());
            break;
        case Kind::drawing:
            step.layer->draw(canvas);
            break;
        case Kind::border:
            canvas.setStrokeColor(step.color);
            canvas.setLineWidth(step.borderWidth);
            canvas.strokeRounded(step.rect, step.corners);
            break;
        case Kind::nothing:
        case Kind::groupStart:
        case Kind::groupEnd:
            break;
    }
    canvas.restore();
}

void PaintList::drawBackdrop(const Step& step, Canvas& canvas) const {
    BackdropStyle style = *step.layer->backdrop();
    // step.color is the color that takeTint() has taken from the step in front, hence it is
    // blended over the style's own tint.
    style.tint = blended(step.color, style.tint.value_or(Color::clear()));
    canvas.drawBackdrop(step.rect, step.corners, style, step.isOnPixels ? step.clip : Rect::null());
}

void PaintList::drawShadow(const Step& step, Canvas& canvas) const {
    bool hasPath = step.layer->shadowPath().has_value();
    Path shape = hasPath ? shadowPath(*step.layer) : step.corners.path(step.rect);
    // Unlike step.rect, a shadow path is in the layer's coordinates even if the layer is on whole
    // pixels, where the canvas isn't transformed.
    if (hasPath && step.isOnPixels) shape = shape.transformed(step.toCanvas);
    canvas.drawShadow(shape, {step.color, step.shadowRadius, step.shadowOffset}, step.hidden);
}

}  // namespace ui
