/*
 * Builds outlines, and measures, cuts and blends them. A path is a list of verbs beside a flat
 * list of points, and the order of the verbs alone tells which points belong to which. The shapes
 * are built through moveTo(), lineTo(), curveTo() and close(), which keep both lists in step and
 * make sure that a path begins with a move. For measuring, segments() turns the lists into
 * separate lines and curves, on which length() and trimmed() work.
 */
#include "platform/graphics/Path.h"

#include <array>
#include <numbers>

namespace ui {

namespace {

constexpr double pi = std::numbers::pi;

// The distance of a quarter circle's control points from its corner, in radii.
const double quarterControl = 1 - 4 * (std::numbers::sqrt2 - 1) / 3;

Point between(Point a, Point b, double fraction) {
    return {std::lerp(a.x, b.x, fraction), std::lerp(a.y, b.y, fraction)};
}

// Replaces negative sizes by 0, since they would reverse the outline.
Rect drawable(const Rect& rect) { return {rect.x, rect.y, std::max(rect.width, 0.0), std::max(rect.height, 0.0)}; }

// Limits the radius to half the shorter side, so that two corners fit on it: 30 becomes 20 in a
// rect of 100 × 40. Needs a rect from drawable(), since std::clamp is undefined if its upper bound
// is negative here.
double fittingRadius(const Rect& rect, double radius) {
    return std::clamp(radius, 0.0, std::min(rect.width, rect.height) / 2);
}

using Segment = Path::Segment;

Segment line(Point start, Point end) { return {start, start, end, end, false}; }

// The length of the curve's derivative at t, computed for each axis from the differences between
// neighboring points. Its integral over t is the length of the curve.
double speed(const Segment& curve, double t) {
    auto along = [&](double Point::*axis) {
        double a = curve.control1.*axis - curve.start.*axis, b = curve.control2.*axis - curve.control1.*axis,
               c = curve.end.*axis - curve.control2.*axis;
        return 3 * ((1 - t) * (1 - t) * a + 2 * t * (1 - t) * b + t * t * c);
    };
    return length({along(&Point::x), along(&Point::y)});
}

// The length of the curve from its start to t, by Gaussian quadrature with five points in each half.
double lengthUpTo(const Segment& curve, double t) {
    static constexpr std::array<std::pair<double, double>, 5> rule{{{0, 0.5688888888888889},
                                                                    {-0.5384693101056831, 0.4786286704993665},
                                                                    {0.5384693101056831, 0.4786286704993665},
                                                                    {-0.9061798459386640, 0.2369268850561891},
                                                                    {0.9061798459386640, 0.2369268850561891}}};
    double sum = 0, quarter = t / 4;
    // The halves of 0...t have their middles at t/4 and 3t/4 and reach t/4 to both sides, which
    // maps the rule's points from -1...1 onto them.
    for (double middle : {quarter, 3 * quarter}) {
        for (auto [point, weight] : rule) sum += weight * quarter * speed(curve, middle + quarter * point);
    }
    return sum;
}

double lengthOf(const Segment& segment) {
    return segment.isCurve ? lengthUpTo(segment, 1) : length(segment.end - segment.start);
}

// Finds the t at which the segment has the wanted length. The segment must be longer than 0,
// because the first guess divides by its length. That guess is exact for lines; for curves it is
// improved by Newton's method.
double whereLengthIs(const Segment& segment, double wanted) {
    double whole = lengthOf(segment), t = wanted / whole, low = 0, high = 1;
    if (!segment.isCurve) return t;
    for (int step = 0; step < 12; ++step) {
        double excess = lengthUpTo(segment, t) - wanted;
        if (std::abs(excess) < whole * 1e-7) break;
        (excess > 0 ? high : low) = t;
        double next = t - excess / speed(segment, t);
        // The answer stays between low and high. Where the speed is almost 0, Newton's step can
        // leave this range or be no number at all, and halving the range takes its place.
        t = next > low && next < high ? next : (low + high) / 2;
    }
    return t;
}

// Cuts off the curve behind t by de Casteljau's construction: repeated interpolation between the
// control points yields those of the first part.
Segment before(const Segment& curve, double t) {
    Point ab = between(curve.start, curve.control1, t), bc = between(curve.control1, curve.control2, t),
          cd = between(curve.control2, curve.end, t), abc = between(ab, bc, t), bcd = between(bc, cd, t);
    return {curve.start, ab, abc, between(abc, bcd, t), true};
}

Segment reversed(const Segment& curve) { return {curve.end, curve.control2, curve.control1, curve.start, true}; }

Segment part(const Segment& segment, double from, double to) {
    if (!segment.isCurve)
        return line(between(segment.start, segment.end, from), between(segment.start, segment.end, to));
    // Cuts the end first, then the beginning by cutting the reversed curve. The second cut needs a
    // fraction of what is left: for 0.25 to 0.75, the start lies at 1/3 of the remainder, so 2/3
    // of the reversed curve is kept. `to` must not be 0.
    return reversed(before(reversed(before(segment, to)), 1 - from / to));
}

}  // namespace

Path Path::rect(const Rect& rect) {
    Rect r = drawable(rect);
    Path path;
    path.moveTo(r.origin());
    path.lineTo({r.maxX(), r.y});
    path.lineTo({r.maxX(), r.maxY()});
    path.lineTo({r.x, r.maxY()});
    path.close();
    return path;
}

Path Path::ellipse(const Rect& rect) {
    Rect r = drawable(rect);
    Path path;
    // A full turn around the unit circle from its top, clockwise, which is then scaled to the
    // radii and only after that moved to the center.
    path.arc({0, 0}, 1, -pi / 2, 3 * pi / 2);
    path.close();
    return path.transformed(
        Transform::scale(r.width / 2, r.height / 2).then(Transform::translation(r.midX(), r.midY())));
}

Path Path::rounded(const Rect& rect, double radius, Corners corners) {
    Rect r = drawable(rect);
    double full = fittingRadius(r, radius);
    Path path;
    path.moveTo({r.midX(), r.minY()});
    auto corner = [&](Corners which, Point at, Point in, Point out) {  // in, out: the path's directions
        // A corner that isn't rounded still gets its curve, with all points at the corner. So the
        // verbs are the same for every radius and choice of corners, and interpolated() can blend
        // between them.
        double reach = (corners & which) == Corners::none ? 0 : full, control = reach * quarterControl;
        path.lineTo(at - in * reach);
        path.curveTo(at - in * control, at + out * control, at + out * reach);
    };
    corner(Corners::topRight, {r.maxX(), r.minY()}, {1, 0}, {0, 1});
    corner(Corners::bottomRight, {r.maxX(), r.maxY()}, {0, 1}, {-1, 0});
    corner(Corners::bottomLeft, {r.minX(), r.maxY()}, {-1, 0}, {0, -1});
    corner(Corners::topLeft, {r.minX(), r.minY()}, {0, -1}, {1, 0});
    path.close();
    return path;
}

// Each corner is a single curve that touches the circular arc of the radius in the middle, but begins earlier than the
// arc, so that it bends gradually. On short sides it begins later.
Path Path::continuous(const Rect& rect, double radius, Corners corners) {
    Rect r = drawable(rect);
    double full = fittingRadius(r, radius);
    // At its middle, a cubic curve weighs its four points by 1, 3, 3 and 1 eighths. Along each
    // edge, this puts the middle at (reach + 3 × control) / 8 from the corner, which must equal
    // the arc's radius × (1 - √2/2). Solved for control, radius 20 with reach 25 gives (46.86 -
    // 25) / 3 = 7.29.
    const double meeting = 8 * (1 - std::numbers::sqrt2 / 2);
    // Neighboring curves may meet in the middle of a side but must not overlap. In a rect of 100 ×
    // 40 with radius 20, the reach is 25 horizontally but only 20 vertically.
    double reachX = std::min(continuousReach * full, r.width / 2);
    double reachY = std::min(continuousReach * full, r.height / 2);
    double controlX = (meeting * full - reachX) / 3, controlY = (meeting * full - reachY) / 3;

    Path path;
    auto corner = [&](Corners which, Point at, Point in, Point out) {
        bool isRound = full > 0 && (corners & which) != Corners::none;
        auto toward = [&](Point direction, double x, double y) {
            return isRound ? Point{at.x + direction.x * x, at.y + direction.y * y} : at;
        };
        Point back{-in.x, -in.y}, start = toward(back, reachX, reachY);
        path.isEmpty() ? path.moveTo(start) : path.lineTo(start);
        path.curveTo(toward(back, controlX, controlY), toward(out, controlX, controlY), toward(out, reachX, reachY));
    };
    corner(Corners::topLeft, {r.minX(), r.minY()}, {0, -1}, {1, 0});
    corner(Corners::topRight, {r.maxX(), r.minY()}, {1, 0}, {0, 1});
    corner(Corners::bottomRight, {r.maxX(), r.maxY()}, {0, 1}, {-1, 0});
    corner(Corners::bottomLeft, {r.minX(), r.maxY()}, {-1, 0}, {0, -1});
    path.close();
    return path;
}

void Path::moveTo(Point point) {
    verbs_.push_back(Verb::move);
    points_.push_back(point);
}

void Path::lineTo(Point point) {
    // Without a current point there is nothing to draw from, so the first line only sets the
    // start.
    if (isEmpty()) return moveTo(point);
    verbs_.push_back(Verb::line);
    points_.push_back(point);
}

void Path::curveTo(Point control1, Point control2, Point end) {
    if (isEmpty()) moveTo(control1);
    verbs_.push_back(Verb::curve);
    points_.insert(points_.end(), {control1, control2, end});
}

void Path::arc(Point center, double radius, double from, double to) {
    // At most one full turn, in either direction. A negative sweep runs counterclockwise.
    double sweep = std::clamp(to - from, -2 * pi, 2 * pi);
    // Checked before anything is added, so angles that are no numbers leave the path unchanged.
    if (!std::isfinite(sweep) || !std::isfinite(from)) return;
    auto at = [&](double angle) {
        return Point{center.x + radius * std::cos(angle), center.y + radius * std::sin(angle)};
    };
    lineTo(at(from));
    // A single curve approximates at most a quarter circle well, so 100° become two pieces of 50°.
    // The tolerance avoids a fifth piece when a full turn is rounded up slightly.
    int pieces = std::max(1, int(std::ceil(std::abs(sweep) / (pi / 2) - 1e-9)));
    // The distance of the control points from the ends, along the tangents. For a quarter circle
    // it is 0.5523 radii. It is negative for a negative step, which turns the tangents around.
    double step = sweep / pieces, control = radius * 4 / 3 * std::tan(step / 4);
    for (int i = 0; i < pieces; ++i) {
        double a = from + i * step, b = a + step;
        Point start = at(a), end = at(b);
        curveTo({start.x - control * std::sin(a), start.y + control * std::cos(a)},
                {end.x + control * std::sin(b), end.y - control * std::cos(b)}, end);
    }
}

void Path::close() {
    if (!isEmpty()) verbs_.push_back(Verb::close);
}

Rect Path::bounds() const {
    if (points_.empty()) return Rect::null();
    auto [left, right] = std::ranges::minmax(points_, {}, &Point::x);
    auto [top, bottom] = std::ranges::minmax(points_, {}, &Point::y);
    return {left.x, top.y, right.x - left.x, bottom.y - top.y};
}

std::vector<Path::Segment> Path::segments() const {
    std::vector<Segment> segments;
    Point first, current;
    const Point* next = points_.data();
    for (Verb verb : verbs_) {
        switch (verb) {
            case Verb::move:
                first = current = *next++;
                break;
            case Verb::line:
                segments.push_back(line(current, next[0]));
                current = *next++;
                break;
            case Verb::curve:
                segments.push_back({current, next[0], next[1], next[2], true});
                current = next[2];
                next += 3;
                break;
            // Consumes no point. Later verbs continue from the start of the closed outline, and
            // the added line has length 0 if the outline had already returned there.
            case Verb::close:
                segments.push_back(line(current, first));
                current = first;
                break;
        }
    }
    return segments;
}

double Path::length() const {
    double sum = 0;
    for (const Segment& segment : segments()) sum += lengthOf(segment);
    return sum;
}

Path Path::trimmed(double from, double to) const {
    from = std::max(from, 0.0);
    to = std::min(to, 1.0);
    // Also true if a fraction is NaN.
    if (!(from < to)) return {};
    // A copy keeps its close verbs, whereas the path built below is open and contains closing
    // edges as plain lines.
    if (from == 0 && to == 1) return *this;

    double whole = length(), start = from * whole, end = to * whole, passed = 0;
    Path path;
    for (const Segment& segment : segments()) {
        double length = lengthOf(segment), here = passed;
        passed += length;
        // Skips segments outside the range, and those without length, which whereLengthIs() can't
        // handle. For a rect of 40 × 10, trimmed(0.1, 0.5) covers 10 to 50 of 100: the top edge
        // without its first 10, and the right edge.
        if (!(length > 0) || passed <= start || here >= end) continue;
        Segment shown = part(segment, start > here ? whereLengthIs(segment, start - here) : 0,
                             end < passed ? whereLengthIs(segment, end - here) : 1);
        // An exact comparison is enough, since std::lerp returns its ends exactly at 0 and 1, so
        // uncut ends of adjoining segments are equal. A difference means that a new outline
        // begins.
        if (path.isEmpty() || path.points_.back() != shown.start) path.moveTo(shown.start);
        shown.isCurve ? path.curveTo(shown.control1, shown.control2, shown.end) : path.lineTo(shown.end);
    }
    return path;
}

Path Path::transformed(const Transform& transform) const {
    Path path = *this;
    for (Point& point : path.points_) point = transform.apply(point);
    return path;
}

Path Path::interpolated(const Path& other, double fraction) const {
    if (verbs_ != other.verbs_) return other;
    Path path = *this;
    // Equal verbs imply equally many points, so the index is valid in both paths. Fractions
    // outside 0...1 extrapolate.
    for (size_t i = 0; i < points_.size(); ++i) path.points_[i] = between(points_[i], other.points_[i], fraction);
    return path;
}

}  // namespace ui
