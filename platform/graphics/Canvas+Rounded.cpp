#include <cairo.h>

#include <array>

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
        for (double value : {double(width), double(height), corners.radius, line, color.red, color.green, color.blue}) {
            mix(hash, value);
        }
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

// What lies between the corners: along the edges when there is a line, else all over.
std::vector<Rect> betweenCorners(const Rect& pixels, const Side& across, const Side& down, double line) {
    std::vector<Rect> areas;
    double corner = across.corner, edge = line > 0 ? line : corner;
    if (across.isLonger()) {
        areas.emplace_back(pixels.x + corner, pixels.y, across.added(), edge);
        areas.emplace_back(pixels.x + corner, pixels.maxY() - edge, across.added(), edge);
    }
    if (down.isLonger()) {
        areas.emplace_back(pixels.x, pixels.y + corner, edge, down.added());
        areas.emplace_back(pixels.maxX() - edge, pixels.y + corner, edge, down.added());
    }
    if (line == 0 && across.isLonger() && down.isLonger()) {
        areas.emplace_back(pixels.x + corner, pixels.y + corner, across.added(), down.added());
    }
    return areas;
}

}  // namespace

void Canvas::fillRounded(const Rect& rect, const CornerShape& corners) { drawRounded(rect, corners, 0, fillColor()); }

void Canvas::strokeRounded(const Rect& rect, const CornerShape& corners) {
    if (lineWidth() > 0) drawRounded(rect, corners, lineWidth(), strokeColor());
}

void Canvas::drawRounded(const Rect& rect, const CornerShape& corners, double line, Color color) {
    if (!rect.intersects(visibleRect())) return;
    double perPoint = state_->pixelsPerPoint();
    bool isPlain = state_->isUpright() && toPixels().a > 0 && toPixels().d > 0 && blendMode() == BlendMode::normal;
    Rect pixels = state_->pixelRect(rect);
    double half = std::min(pixels.width, pixels.height) / 2;
    line = std::min(line * perPoint, half);
    CornerShape inPixels = corners.isSquare() ? CornerShape() : corners;
    inPixels.radius = std::min(inPixels.radius * perPoint, half);
    Side across(pixels.width, int(std::ceil(std::max(inPixels.reach(), line)))), down(pixels.height, across.corner);
    if (!isPlain || double(across.kept) * down.kept * 4 > keptBytes) {
        save();
        drawPlate(*this, aligned(rect), corners, line / perPoint, color);
        return restore();
    }

    static KeptPictures<PlateKey> plates(keptBytes);
    Ref<Bitmap> plate = plates.get({across.kept, down.kept, inPixels, line, color}, [&] {
        auto picture = make<Bitmap>(across.kept, down.kept);
        Canvas canvas(picture, 1);
        drawPlate(canvas, Rect(0, 0, across.kept, down.kept), inPixels, line, color);
        return picture;
    });
    for (int row = 0; row <= down.isLonger(); ++row) {
        for (int column = 0; column <= across.isLonger(); ++column) {
            double width = across.isLonger() ? across.corner : across.kept;
            double height = down.isLonger() ? down.corner : down.kept;
            double x = pixels.x + column * across.added(), y = pixels.y + row * down.added();
            state_->paint(*plate, x, y, {x + column * width, y + row * height, width, height});
        }
    }
    cairo_new_path(state_->context());
    for (const Rect& area : betweenCorners(pixels, across, down, line)) {
        cairo_rectangle(state_->context(), area.x, area.y, area.width, area.height);
    }
    state_->setColor(color);
    cairo_fill(state_->context());
}

}  // namespace ui
