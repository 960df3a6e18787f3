#include <array>

#include "platform/graphics/BitmapCache.h"
#include "platform/graphics/CanvasState.h"
#include "platform/graphics/PixelLoops.h"

namespace ui {

namespace {

constexpr size_t cacheBytes = 16 << 20;
constexpr int bandLength = 64;

// A shadow is uniform along straight edges, so the cached shadow has shorter edges. It is painted in nine parts: the
// corners, and between them bands, which are repeated up to the length of the edges.

// The width or height of a shape, in pixels.
struct Side {
    double length;
    double corner = 0;   // the part at each end in which the shadow isn't uniform
    double removed = 0;  // how much shorter the cached shape is

    double shortened(double position) const {
        if (removed == 0 || position <= corner) return position;
        if (position >= length - corner) return position - removed;
        double middle = length - 2 * corner;
        return corner + (position - corner) * (middle - removed) / middle;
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
    corner = std::ceil(corner) + margin;
    return {length, corner, std::max(length - 2 * corner - bandLength, 0.0)};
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

// Rounds all points to 1/16 of a pixel, so that nearly equal shapes share a cached shadow.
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

// Shadows with a large radius have no details, so they are computed at a half or a quarter of their size.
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

// One of the three rows or columns of a shadow that is painted in nine parts.
struct Part {
    double start, end;  // on the target
    double source;      // its start in the cached bitmap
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

// The area without the hidden rectangle.
std::vector<Rect> around(const Rect& hidden, const Rect& area) {
    Rect hole = hidden.intersection(area);
    if (hole.isEmpty()) return {area};
    return {{area.x, area.y, area.width, hole.y - area.y},
            {area.x, hole.maxY(), area.width, area.maxY() - hole.maxY()},
            {area.x, hole.y, hole.x - area.x, hole.height},
            {hole.maxX(), hole.y, area.maxX() - hole.maxX(), hole.height}};
}

// A part of the cached bitmap to copy to the target.
struct Blit {
    Rect pixels;   // of the target
    double x, y;   // position of the whole bitmap on the target
    bool isPlain;  // far from all edges, where the shadow has a uniform color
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

void Canvas::drawShadow(const Rect& rect, const CornerShape& corners, const ShadowStyle& style, const Rect& hidden) {
    if (!rect.isEmpty()) drawShadow(corners.path(aligned(rect)), style, hidden);
}

void Canvas::drawShadow(const Path& shape, const ShadowStyle& style, const Rect& hidden) {
    const Transform& map = toPixels();
    double radius = std::round(style.radius * state_->pixelsPerPoint() * 4) / 4;
    int margin = marginAround(radius);
    Path path = shape.transformed(map);
    Rect bounds = path.bounds();
    Point corner{wholePixel(bounds.x), wholePixel(bounds.y)};
    Point origin{wholePixel(corner.x + map.a * style.offset.width + map.c * style.offset.height),
                 wholePixel(corner.y + map.b * style.offset.width + map.d * style.offset.height)};
    Rect area = Rect(origin, {std::ceil(bounds.width) + 1, std::ceil(bounds.height) + 1}).inset(-margin, -margin);
    Rect visible = area.intersection(state_->visiblePixels());
    if (visible.isEmpty()) return;

    auto segments = path.transformed(Transform::translation(-bounds.x, -bounds.y)).segments();
    Side across = side(segments, bounds.width, &Point::x, &Point::y, margin);
    Side down = side(segments, bounds.height, &Point::y, &Point::x, margin);
    static auto& cache = *new BitmapCache<ShadowKey>(cacheBytes);  // workers may use it after main() has ended
    ShadowKey key{shortened(segments, across, down), radius, style.color};
    Ref<Bitmap> shadow = cache.get(key, [&] { return softened(key); });

    std::vector<Blit> blits;
    for (const Rect& strip : around(state_->isUpright() ? state_->pixelRect(hidden) : Rect(), visible)) {
        for (const Part& row : parts(down, origin.y, margin)) {
            for (const Part& column : parts(across, origin.x, margin)) addBlits(row, column, strip, blits);
        }
    }
    for (const Blit& blit : blits) {
        blit.isPlain ? state_->paint(style.color, blit.pixels) : state_->paint(*shadow, blit.x, blit.y, blit.pixels);
    }
}

}  // namespace ui
