#include <array>

#include "platform/graphics/CanvasState.h"
#include "platform/graphics/KeptPictures.h"
#include "platform/graphics/PixelLoops.h"

namespace ui {

namespace {

constexpr size_t keptBytes = 16 << 20;
constexpr int bandLength = 64;

// Along a straight edge a shadow looks the same everywhere. So it is kept with edges as short as can be, in nine parts:
// the corners, and between them bands that are painted as often as the edges need them.
struct Side {
    double length;       // of the shape, in pixels
    double corner = 0;   // from here on it is the same, up to as far before the end; the margin is in it
    double removed = 0;  // so much shorter is the kept shape

    double shortened(double place) const {
        if (removed == 0 || place <= corner) return place;
        if (place >= length - corner) return place - removed;
        double middle = length - 2 * corner;
        return corner + (place - corner) * (middle - removed) / middle;
    }
};

Side side(const std::vector<Path::Segment>& shape, double length, double Point::*along, double Point::*across,
          int margin) {
    double corner = 0;
    for (const auto& [start, control1, control2, end, isCurve] : shape) {
        if (!isCurve && std::abs(start.*across - end.*across) < 1e-6) continue;
        auto [low, high] = std::minmax({start.*along, control1.*along, control2.*along, end.*along});
        if (low < length / 2 && high > length / 2) return {length};
        corner = std::max(corner, std::min(high, length - low));
    }
    double kept = std::ceil(corner) + margin;
    return {length, kept, std::max(length - 2 * kept - bandLength, 0.0)};
}

struct ShadowKey {
    Path shape;
    double radius;
    Color color;

    bool operator==(const ShadowKey&) const = default;

    size_t hash() const {
        size_t hash = 0;
        for (Point point : shape.points()) {
            mix(hash, point.x);
            mix(hash, point.y);
        }
        mix(hash, radius);
        mix(hash, color);
        return hash;
    }
};

// In steps that nobody sees, so that nearly equal shapes share a shadow.
Path shortened(const std::vector<Path::Segment>& shape, const Side& across, const Side& down) {
    auto moved = [&](Point point) {
        return Point{std::round(across.shortened(point.x) * 16) / 16, std::round(down.shortened(point.y) * 16) / 16};
    };
    Path path;
    for (const auto& [start, control1, control2, end, isCurve] : shape) {
        if (path.isEmpty() || path.points().back() != moved(start)) path.moveTo(moved(start));
        isCurve ? path.curveTo(moved(control1), moved(control2), moved(end)) : path.lineTo(moved(end));
    }
    return path;
}

// Wide shadows have no detail: they are worked out at a half or a quarter of the size.
int coarseness(double radius) { return radius >= 8 ? 4 : radius >= 4 ? 2 : 1; }

int marginAround(double radius) {
    int step = coarseness(radius);
    return step * (blurReach(radius / step) + 1);
}

Ref<Bitmap> softened(const ShadowKey& key) {
    int step = coarseness(key.radius), reach = blurReach(key.radius / step), margin = marginAround(key.radius);
    Rect bounds = key.shape.bounds().inset(-margin, -margin);
    auto steps = [&](double length) { return pixelNumber(std::ceil(length / step)) + 2 * reach; };
    auto shape = make<Bitmap>(steps(bounds.width), steps(bounds.height));
    {
        Canvas canvas(shape, 1.0 / step);
        canvas.transform(Transform::translation(margin + step * reach, margin + step * reach));
        canvas.fill(key.shape);
    }
    Ref<Bitmap> soft = colored(*blurred(shape, key.radius / step), key.color);
    return scaled(soft, step * soft->width(), step * soft->height());
}

// A stretch of the target and where it comes from in the kept picture.
struct Part {
    double start, end;
    double source;
    bool isBand;
};

std::array<Part, 3> parts(const Side& side, double origin, int margin) {
    double start = origin - margin;
    if (side.removed == 0) return {{{start, origin + std::ceil(side.length) + margin, 0, false}}};
    double bandStart = origin + side.corner, bandEnd = bandStart + bandLength + wholePixel(side.removed);
    double band = margin + side.corner;
    return {{{start, bandStart, 0, false},
             {bandStart, bandEnd, band, true},
             {bandEnd, bandEnd + side.corner + margin, band + bandLength, false}}};
}

// What remains of the area around a hidden rectangle.
std::vector<Rect> around(const Rect& hidden, const Rect& area) {
    Rect hole = hidden.intersection(area);
    if (hole.isEmpty()) return {area};
    return {{area.x, area.y, area.width, hole.y - area.y},
            {area.x, hole.maxY(), area.width, area.maxY() - hole.maxY()},
            {area.x, hole.y, hole.x - area.x, hole.height},
            {hole.maxX(), hole.y, area.maxX() - hole.maxX(), hole.height}};
}

// Pixels of the target, and where the kept picture stands to fill them.
struct Blit {
    Rect pixels;
    double x, y;
    bool isPlain;  // far from all edges: nothing but the colour
};

void addBlits(const Part& row, const Part& column, const Rect& strip, std::vector<Blit>& blits) {
    Rect cell = strip.intersection({column.start, row.start, column.end - column.start, row.end - row.start});
    if (cell.isEmpty()) return;
    if (row.isBand && column.isBand) return blits.push_back({cell, 0, 0, true});
    double width = column.isBand ? bandLength : cell.width, height = row.isBand ? bandLength : cell.height;
    for (double y = cell.y; y < cell.maxY(); y += height) {
        for (double x = cell.x; x < cell.maxX(); x += width) {
            blits.push_back({cell.intersection({x, y, width, height}),
                             (column.isBand ? x : column.start) - column.source,
                             (row.isBand ? y : row.start) - row.source, false});
        }
    }
}

}  // namespace

void Canvas::drawShadow(const Rect& rect, const CornerShape& corners, const ShadowLook& look, const Rect& hidden) {
    if (!rect.isEmpty()) drawShadow(corners.path(aligned(rect)), look, hidden);
}

void Canvas::drawShadow(const Path& shape, const ShadowLook& look, const Rect& hidden) {
    const Transform& map = toPixels();
    double radius = std::round(look.radius * state_->pixelsPerPoint() * 4) / 4;
    int margin = marginAround(radius);
    Path path = shape.transformed(map);
    Rect bounds = path.bounds();
    Point place{wholePixel(bounds.x), wholePixel(bounds.y)};
    Point origin{wholePixel(place.x + map.a * look.offset.width + map.c * look.offset.height),
                 wholePixel(place.y + map.b * look.offset.width + map.d * look.offset.height)};
    Rect area = Rect(origin, {std::ceil(bounds.width) + 1, std::ceil(bounds.height) + 1}).inset(-margin, -margin);
    Rect visible = area.intersection(state_->visiblePixels());
    if (visible.isEmpty()) return;

    auto segments = path.transformed(Transform::translation(-bounds.x, -bounds.y)).segments();
    Side across = side(segments, bounds.width, &Point::x, &Point::y, margin);
    Side down = side(segments, bounds.height, &Point::y, &Point::x, margin);
    static auto& shadows = *new KeptPictures<ShadowKey>(keptBytes);  // workers may use it after main() has ended
    ShadowKey key{shortened(segments, across, down), radius, look.color};
    Ref<Bitmap> shadow = shadows.get(key, [&] { return softened(key); });

    std::vector<Blit> blits;
    for (const Rect& strip : around(state_->isUpright() ? state_->pixelRect(hidden) : Rect(), visible)) {
        for (const Part& row : parts(down, origin.y, margin)) {
            for (const Part& column : parts(across, origin.x, margin)) addBlits(row, column, strip, blits);
        }
    }
    for (const Blit& blit : blits) {
        blit.isPlain ? state_->paint(look.color, blit.pixels) : state_->paint(*shadow, blit.x, blit.y, blit.pixels);
    }
}

}  // namespace ui
