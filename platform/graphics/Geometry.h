/*
 * Provides the value types for layout and drawing: points, sizes, insets, rectangles and affine
 * transforms. Their methods change nothing in place but return new values, so calls can be
 * chained. Rect tells an empty rectangle, which still has a position, from the null one, which
 * stands for no area at all. intersection() yields null where nothing overlaps, and united(),
 * integral() and Transform::apply() handle null first, so that its infinite position doesn't turn
 * into NaN.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <limits>

namespace ui {

// Lengths and positions are in points, and y grows downwards. Values are stored as given, even negative sizes and NaN.

inline constexpr double unlimited = std::numeric_limits<double>::max();
inline constexpr double noIntrinsicSize = -1;

enum class LayoutDirection { unspecified, leftToRight, rightToLeft };

// `all` sets every bit, not just the four named ones, so it differs from the union of the four
// corners, which is 15. Test single corners with operator&, and mask with 15 before comparing
// sets.
enum class Corners : unsigned { none = 0, topLeft = 1, topRight = 2, bottomLeft = 4, bottomRight = 8, all = ~0u };

constexpr Corners operator|(Corners a, Corners b) { return Corners(unsigned(a) | unsigned(b)); }
constexpr Corners operator&(Corners a, Corners b) { return Corners(unsigned(a) & unsigned(b)); }

struct Point {
    double x = 0, y = 0;

    // Compares exactly, as do the other types here: rounding errors count as differences, and a
    // NaN makes a value unequal even to itself.
    bool operator==(const Point&) const = default;
};

constexpr Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
constexpr Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
constexpr Point operator*(Point p, double factor) { return {p.x * factor, p.y * factor}; }
inline double length(Point vector) { return std::hypot(vector.x, vector.y); }

struct Size {
    double width = 0, height = 0;

    bool operator==(const Size&) const = default;
};

struct EdgeInsets {
    double top = 0, left = 0, bottom = 0, right = 0;

    bool operator==(const EdgeInsets&) const = default;
};

constexpr EdgeInsets operator+(const EdgeInsets& a, const EdgeInsets& b) {
    return {a.top + b.top, a.left + b.left, a.bottom + b.bottom, a.right + b.right};
}

struct DirectionalEdgeInsets {
    double top = 0, leading = 0, bottom = 0, trailing = 0;

    bool operator==(const DirectionalEdgeInsets&) const = default;
};

struct Rect {
    double x = 0, y = 0, width = 0, height = 0;

    constexpr Rect() = default;
    constexpr Rect(double x, double y, double width, double height) : x(x), y(y), width(width), height(height) {}
    constexpr Rect(Point origin, Size size) : Rect(origin.x, origin.y, size.width, size.height) {}

    // No rectangle at all: it is empty and ignored by united(), and differs from the default Rect().
    static constexpr Rect null() {
        // Infinity plus a finite distance is still infinity, so offset() keeps a null rectangle
        // null. Insets given as EdgeInsets change its size, after which isNull() is false.
        constexpr double nowhere = std::numeric_limits<double>::infinity();
        return {nowhere, nowhere, 0, 0};
    }

    constexpr double minX() const { return x; }
    constexpr double midX() const { return x + width / 2; }
    constexpr double maxX() const { return x + width; }
    constexpr double minY() const { return y; }
    constexpr double midY() const { return y + height / 2; }
    constexpr double maxY() const { return y + height; }
    constexpr Point origin() const { return {x, y}; }
    constexpr Size size() const { return {width, height}; }
    constexpr Point center() const { return {midX(), midY()}; }

    constexpr bool isNull() const { return *this == null(); }
    // Written as a negation so that a NaN size counts as empty, like a zero or negative one.
    constexpr bool isEmpty() const { return !(width > 0 && height > 0); }

    constexpr Rect offset(double dx, double dy) const { return {x + dx, y + dy, width, height}; }
    constexpr Rect inset(const EdgeInsets& by) const {  // the size may become negative
        // Nothing is clamped: a width of 10 with 6 on the left and on the right becomes -2, which
        // isEmpty() reports as empty.
        return {x + by.left, y + by.top, width - by.left - by.right, height - by.top - by.bottom};
    }
    constexpr Rect inset(double dx, double dy) const {  // null if more than half the width or height
        // Exactly half is allowed: a width of 10 with dx = 5 leaves an empty rectangle in the
        // middle, not null. Negative distances enlarge, so null needs its own test: it would
        // otherwise gain a size.
        if (isNull() || 2 * dx > width || 2 * dy > height) return null();
        return {x + dx, y + dy, width - 2 * dx, height - 2 * dy};
    }

    Rect united(const Rect& other) const {
        // Only null is ignored. An empty rectangle still counts with its position: Rect() united
        // with {10, 10, 5, 5} gives {0, 0, 15, 15}. Start from null() when accumulating bounds.
        if (isNull()) return other;
        if (other.isNull()) return *this;
        double left = std::min(x, other.x), top = std::min(y, other.y);
        return {left, top, std::max(maxX(), other.maxX()) - left, std::max(maxY(), other.maxY()) - top};
    }
    Rect intersection(const Rect& other) const {  // null if they don't overlap
        if (!intersects(other)) return null();
        double left = std::max(x, other.x), top = std::max(y, other.y);
        return {left, top, std::min(maxX(), other.maxX()) - left, std::min(maxY(), other.maxY()) - top};
    }
    Rect integral() const {  // extended so that all edges are whole numbers
        // Infinity minus infinity below would be NaN, and the result would no longer be recognized
        // as null.
        if (isNull()) return *this;
        double left = std::floor(x), top = std::floor(y);
        return {left, top, std::ceil(maxX()) - left, std::ceil(maxY()) - top};
    }

    // The right and bottom edges are excluded, so a point on the border between two adjacent
    // rectangles belongs to just one of them.
    constexpr bool contains(Point p) const { return p.x >= x && p.y >= y && p.x < maxX() && p.y < maxY(); }
    constexpr bool intersects(const Rect& r) const {  // false if they share only an edge
        // The tests for emptiness are needed: a rectangle of zero width at x = 5 would pass the
        // comparisons against one from 0 to 10.
        return !isEmpty() && !r.isEmpty() && x < r.maxX() && r.x < maxX() && y < r.maxY() && r.y < maxY();
    }

    bool operator==(const Rect&) const = default;
};

// A rectangle of this size with the center of `rect`.
constexpr Rect centered(Size size, const Rect& rect) {
    // A size larger than `rect` sticks out equally on both sides: a width of 20 centered on 0…10
    // starts at -5.
    return {rect.midX() - size.width / 2, rect.midY() - size.height / 2, size.width, size.height};
}

// An affine transform: x' = a·x + c·y + tx, y' = b·x + d·y + ty.
struct Transform {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    static constexpr Transform translation(double x, double y) { return {1, 0, 0, 1, x, y}; }
    static constexpr Transform scale(double x, double y) { return {x, 0, 0, y, 0, 0}; }
    static Transform rotation(double radians) {  // clockwise on screen
        double sine = std::sin(radians), cosine = std::cos(radians);
        return {cosine, sine, -sine, cosine, 0, 0};
    }

    constexpr bool isIdentity() const { return *this == Transform{}; }
    // Applies this transform first and `next` second. The order matters: scale(2,
    // 2).then(translation(10, 0)) maps x = 3 to 16, but the reverse order maps it to 26.
    constexpr Transform then(const Transform& next) const {
        return {a * next.a + b * next.c,
                a * next.b + b * next.d,
                c * next.a + d * next.c,
                c * next.b + d * next.d,
                tx * next.a + ty * next.c + next.tx,
                tx * next.b + ty * next.d + next.ty};
    }
    constexpr Transform inverted() const {  // unchanged if there is no inverse, as for scale(0, 1)
        double determinant = a * d - b * c;
        // Only a determinant of exactly 0 is caught, and the result doesn't tell the caller. Check
        // beforehand where a true inverse is required.
        if (determinant == 0) return *this;
        return {d / determinant,
                -b / determinant,
                -c / determinant,
                a / determinant,
                (c * ty - d * tx) / determinant,
                (b * tx - a * ty) / determinant};
    }

    constexpr Point apply(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Rect apply(const Rect& r) const {  // the bounding box of the result
        if (r.isNull()) return r;
        // Upright scaling needs no corners. This path also keeps a negative width or height
        // negative, while the bounding box below never has one.
        if (b == 0 && c == 0 && a > 0 && d > 0) return {a * r.x + tx, d * r.y + ty, a * r.width, d * r.height};
        // Any corner can become an extreme, so all four are mapped. Apart from rounding, a quarter
        // turn takes {0, 0, 10, 20} to {-20, 0, 20, 10}.
        Point corners[] = {apply(r.origin()), apply({r.maxX(), r.y}), apply({r.x, r.maxY()}),
                           apply({r.maxX(), r.maxY()})};
        auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
        auto [top, bottom] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
        return {left, top, right - left, bottom - top};
    }

    bool operator==(const Transform&) const = default;
};

}  // namespace ui
