#include <cairo.h>

#include "platform/graphics/CanvasState.h"
#include "platform/graphics/KeptPictures.h"

namespace ui {

namespace {

constexpr size_t keptBytes = 8 << 20;

// A rounded plate, or the line inside its edge when that has a width, with sides no longer than the corners need.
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

// One direction of a plate: where the kept picture is cut apart to make it as long as it should be.
struct Side {
    int length, corner, kept;

    Side(double length, int corner)
        : length(int(length)), corner(corner), kept(this->length > 2 * corner ? 2 * corner : this->length) {}

    bool isLonger() const { return length > kept; }
    double added() const { return length - kept; }
};

// A rounded rectangle on the target, as it is put together: pieces of a kept plate, and between them plain areas.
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
    bool canBeKept() const { return double(across.kept) * down.kept * 4 <= keptBytes; }

    Ref<Bitmap> picture(Color color) const {
        static auto& plates = *new KeptPictures<PlateKey>(keptBytes);  // workers may use it after main() has ended
        return plates.get({across.kept, down.kept, corners, line, color}, [&] {
            auto picture = make<Bitmap>(across.kept, down.kept);
            Canvas canvas(picture, 1);
            drawPlate(canvas, Rect(0, 0, across.kept, down.kept), corners, line, color);
            return picture;
        });
    }

    // Of the picture, which stands at x and y to fill them.
    template <class Paint>
    void paintPieces(const Paint& paint) const {
        for (int row = 0; row <= down.isLonger(); ++row) {
            for (int column = 0; column <= across.isLonger(); ++column) {
                double width = across.isLonger() ? across.corner : across.kept;
                double height = down.isLonger() ? down.corner : down.kept;
                double x = pixels.x + column * across.added(), y = pixels.y + row * down.added();
                paint(x, y, Rect(x + column * width, y + row * height, width, height));
            }
        }
    }

    // What lies between the corners: along the edges when there is a line, else all over.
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

// Cairo is quick with plain rectangles and slow with curves. So these come from a mask, which equal corners share.
void Canvas::State::fillShape(const Rect& rect, const CornerShape& corners) {
    if (corners.isSquare()) {
        if (traceRect(rect)) fillTraced();
        return;
    }
    Plate plate(pixelRect(rect), corners, pixelsPerPoint(), 0);
    if (present().alpha < 1 || !isEven() || !plate.canBeKept()) {
        if (trace(corners.path(rect))) fillTraced();
        return;
    }
    cairo_t* target = context();
    Ref<Bitmap> mask = plate.picture(Color::black());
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
    if (!state_->isEven() || blendMode() != BlendMode::normal || !plate.canBeKept()) {
        save();
        drawPlate(*this, aligned(rect), corners, line, color);
        return restore();
    }
    Ref<Bitmap> picture = plate.picture(color);
    plate.paintPieces([&](double x, double y, const Rect& piece) { state_->paint(*picture, x, y, piece); });
    plate.traceBetween(state_->context());
    state_->setColor(color);
    cairo_fill(state_->context());
}

}  // namespace ui
