#pragma once

#include <vector>

#include "platform/graphics/Geometry.h"

namespace ui {

// An outline of lines and curves. Angles are in radians and grow clockwise on screen.
class Path {
public:
    enum class Verb : unsigned char { move, line, curve, close };

    // One stretch of the outline. The controls of a line lie at its ends.
    struct Segment {
        Point start, control1, control2, end;
        bool isCurve;
    };

    Path() = default;
    static Path rect(const Rect& rect);
    static Path ellipse(const Rect& rect);
    // Starts at the middle of the top edge and runs clockwise.
    static Path rounded(const Rect& rect, double radius, Corners corners = Corners::all);
    static constexpr double continuousReach = 1.25;  // how far from a corner its curve begins, in radii
    static Path continuous(const Rect& rect, double radius, Corners corners = Corners::all);

    void moveTo(Point point);
    void lineTo(Point point);
    void curveTo(Point control1, Point control2, Point end);
    void arc(Point center, double radius, double from, double to);  // joined by a line to what is there
    void close();

    bool isEmpty() const { return verbs_.empty(); }
    Rect bounds() const;                    // of all points, control points included
    std::vector<Segment> segments() const;  // the lines that close it included
    double length() const;
    Path trimmed(double from, double to) const;  // the part between two fractions of the length
    Path transformed(const Transform& transform) const;

    // Between paths of the same elements; paths that differ switch at once.
    Path interpolated(const Path& other, double fraction) const;

    const std::vector<Verb>& verbs() const { return verbs_; }
    const std::vector<Point>& points() const { return points_; }  // move and line take one, a curve takes three

    bool operator==(const Path&) const = default;

private:
    std::vector<Verb> verbs_;
    std::vector<Point> points_;
};

}  // namespace ui
