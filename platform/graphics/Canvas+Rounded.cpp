#include <cairo.h>

#include "platform/graphics/BitmapCache.h"
#include "platform/graphics/CanvasState.h"

namespace ui {

namespace {

constexpr size_t cacheBytes = 8 << 20;

// Identifies a cached rounded rectangle. It is filled if `line` is 0, else `line` is the width of the line along its
// edge. Long sides are shortened to their corners.
struct PlateKey {
    int width, height;
    CornerShape corners;
    double line;
    Color color;

    bool operator==(const PlateKey&) const = default;

    size_t hash() const {
        size_t hash = 0;
        for (double value : {double(width), double(height), corners.radius, line}) mix(hash, value);
        mix(hash, color);
        return hash;
    }
};

void drawPlate(Canvas& canvas, const Rect& rect, CornerShape corners, double line, Color color) {
    if (line == 0) {
        canvas.setFillColor(color);
        return canvas.fill(corners.path(rect));
    }
    corners.radius = std::max(corners.radius - line / 2, 0.0);
    canvas.setStrokeColor(color);
    canvas.setLineWidth(line);
    canvas.stroke(corners.path(rect.inset(line / 2, line / 2)));
}

// The width or height of a plate. If that is longer than its two corners, the cached image has only the corners.
struct Side {
    int length, corner, cached;

    Side(double length, int corner)
        : length(int(length)), corner(corner), cached(this->length > 2 * corner ? 2 * corner : this->length) {}

    bool isLonger() const { return length > cached; }
    double added() const { return length - cached; }  // between the corners
};

// A rounded rectangle on the target. Its corners are pieces of a cached image, with plain rectangles between them.
struct Plate {
    Rect pixels;
    CornerShape corners;  // in pixels
    double line;
    Side across, down;

    Plate(const Rect& pixels, CornerShape shape, double perPoint, double width)
        : pixels(pixels),
          corners(shape.isSquare() ? CornerShape() : fitted(shape, perPoint, half())),
          line(std::min(width * perPoint, half())),
          across(pixels.width, int(std::ceil(std::max(corners.reach(), line)))),
          down(pixels.height, across.corner) {}

    double half() const { return std::min(pixels.width, pixels.height) / 2; }
    bool isCacheable() const { return double(across.cached) * down.cached * 4 <= cacheBytes; }

    Ref<Bitmap> bitmap(Color color) const {
        static auto& cache = *new BitmapCache<PlateKey>(cacheBytes);  // workers may use it after main() has ended
        return cache.get({across.cached, down.cached, corners, line, color}, [&] {
            auto bitmap = make<Bitmap>(across.cached, down.cached);
            Canvas canvas(bitmap, 1);
            drawPlate(canvas, Rect(0, 0, across.cached, down.cached), corners, line, color);
            return bitmap;
        });
    }

    // For each piece, calls paint(x, y, piece), which must draw the bitmap at (x, y), clipped to `piece`.
    template <class Paint>
    void paintPieces(const Paint& paint) const {
        for (int row = 0; row <= down.isLonger(); ++row) {
            for (int column = 0; column <= across.isLonger(); ++column) {
                double width = across.isLonger() ? across.corner : across.cached;
                double height = down.isLonger() ? down.corner : down.cached;
                double x = pixels.x + column * across.added(), y = pixels.y + row * down.added();
                paint(x, y, Rect(x + column * width, y + row * height, width, height));
            }
        }
    }

    // Sets the path to the rectangles between the corners. If there is a line, they cover only its width.
    void traceBetween(cairo_t* target) const {
        cairo_new_path(target);
        double corner = across.corner, edge = line > 0 ? line : corner;
        if (across.isLonger()) {
            cairo_rectangle(target, pixels.x + corner, pixels.y, across.added(), edge);
            cairo_rectangle(target, pixels.x + corner, pixels.maxY() - edge, across.added(), edge);
        }
        if (down.isLonger()) {
            cairo_rectangle(target, pixels.x, pixels.y + corner, edge, down.added());
            cairo_rectangle(target, pixels.maxX() - edge, pixels.y + corner, edge, down.added());
        }
        if (line == 0 && across.isLonger() && down.isLonger()) {
            cairo_rectangle(target, pixels.x + corner, pixels.y + corner, across.added(), down.added());
        }
    }

private:
    static CornerShape fitted(CornerShape shape, double perPoint, double half) {
        shape.radius = std::min(shape.radius * perPoint, half);
        return shape;
    }
};

}  // namespace

// Cairo fills rectangles fast but curves slowly, so rounded corners are filled through a cached mask.
void Canvas::State::fillShape(const Rect& rect, const CornerShape& corners) {
    if (corners.isSquare()) {
        if (traceRect(rect)) fillTraced();
        return;
    }
    Plate plate(pixelRect(rect), corners, pixelsPerPoint(), 0);
    if (current().alpha < 1 || !isUniform() || !plate.isCacheable()) {
        if (trace(corners.path(rect))) fillTraced();
        return;
    }
    cairo_t* target = context();
    Ref<Bitmap> mask = plate.bitmap(Color::black());
    plate.paintPieces([&](double x, double y, const Rect& piece) {
        cairo_save(target);
        cairo_new_path(target);
        cairo_rectangle(target, piece.x, piece.y, piece.width, piece.height);
        cairo_clip(target);
        cairo_mask_surface(target, mask->surface(), x, y);
        cairo_restore(target);
    });
    plate.traceBetween(target);
    cairo_fill(target);
}

void Canvas::fillRounded(const Rect& rect, const CornerShape& corners) { drawRounded(rect, corners, 0, fillColor()); }

void Canvas::strokeRounded(const Rect& rect, const CornerShape& corners) {
    if (lineWidth() > 0) drawRounded(rect, corners, lineWidth(), strokeColor());
}

void Canvas::drawRounded(const Rect& rect, const CornerShape& corners, double line, Color color) {
    if (!rect.intersects(visibleRect())) return;
    Plate plate(state_->pixelRect(rect), corners, state_->pixelsPerPoint(), line);
    if (!state_->isUniform() || blendMode() != BlendMode::normal || !plate.isCacheable()) {
        save();
        drawPlate(*this, aligned(rect), corners, line, color);
        return restore();
    }
    Ref<Bitmap> bitmap = plate.bitmap(color);
    plate.paintPieces([&](double x, double y, const Rect& piece) { state_->paint(*bitmap, x, y, piece); });
    plate.traceBetween(state_->context());
    state_->setColor(color);
    cairo_fill(state_->context());
}

}  // namespace ui
