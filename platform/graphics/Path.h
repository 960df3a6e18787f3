#pragma once

#include <vector>

#include "platform/graphics/Geometry.h"

namespace ui {

// An outline of lines and curves. Angles are in radians and grow clockwise on screen.
class Path {
public:
    enum class Verb : unsigned char { move, line, curve, close };

    // A line or a curve of the outline. The control points of a line are at its ends.
    struct Segment {
        Point start, control1, control2, end;
        bool isCurve;
    };

    Path() = default;
    static Path rect(const Rect& rect);
    static Path ellipse(const Rect& rect);
    // Starts at the middle of the top edge and runs clockwise.
    static Path rounded(const Rect& rect, double radius, Corners corners = Corners::all);
    // Like rounded(), but starts on the left edge, and curves begin gradually, continuousReach × radius from corners.
    static Path continuous(const Rect& rect, double radius, Corners corners = Corners::all);
    static constexpr double continuousReach = 1.25;

    void moveTo(Point point);
    void lineTo(Point point);
    void curveTo(Point control1, Point control2, Point end);
    void arc(Point center, double radius, double from, double to);  // connected by a line to the path so far
    void close();

    bool isEmpty() const { return verbs_.empty(); }
    Rect bounds() const;                    // of all points, including control points
    std::vector<Segment> segments() const;  // including the lines added by close()
    double length() const;
    Path trimmed(double from, double to) const;  // the part between two fractions of the length
    Path transformed(const Transform& transform) const;

    // Interpolates all points if both paths have the same verbs. Otherwise returns `other`.
    Path interpolated(const Path& other, double fraction) const;

    const std::vector<Verb>& verbs() const { return verbs_; }
    const std::vector<Point>& points() const { return points_; }  // one for each move and line, three for each curve

    bool operator==(const Path&) const = default;

private:
    std::vector<Verb> verbs_;
    std::vector<Point> points_;
};

}  // namespace ui
