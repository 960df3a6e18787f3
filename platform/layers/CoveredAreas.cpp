/*
 * Keeps a short list of rectangles known to be covered, and tells which part of an area they leave
 * over. Groups nest: add() merges only within the innermost one, so that endGroup() can drop its
 * areas without affecting those of outer groups. Every comparison of edges allows for a rounding
 * error. The answers err on one side: uncovered() may return more than is really uncovered.
 */
#include "platform/layers/CoveredAreas.h"

namespace ui {

bool isNear(double a, double b) { return std::abs(a - b) < roundingError; }

bool holds(const Rect& outer, const Rect& inner) {
    return inner.minX() > outer.minX() - roundingError && inner.maxX() < outer.maxX() + roundingError &&
           inner.minY() > outer.minY() - roundingError && inner.maxY() < outer.maxY() + roundingError;
}

// Where possible, extends an existing area instead of adding another one.
void CoveredAreas::add(const Rect& area) {
    constexpr size_t most = 24;
    if (area.isEmpty()) return;
    for (size_t i = firstInGroup(); i < areas_.size(); ++i) {
        Rect& other = areas_[i];
        if (other.isNull()) continue;
        // Two areas with the same left and right edges that touch or overlap unite to an exact
        // rectangle: heights 0 to 50 and 50 to 100 become 0 to 100. Other unions could include
        // uncovered corners, unless the new area holds the old one.
        bool isColumn = isNear(other.minX(), area.minX()) && isNear(other.maxX(), area.maxX()) &&
                        area.minY() < other.maxY() + roundingError && other.minY() < area.maxY() + roundingError;
        bool isRow = isNear(other.minY(), area.minY()) && isNear(other.maxY(), area.maxY()) &&
                     area.minX() < other.maxX() + roundingError && other.minX() < area.maxX() + roundingError;
        if (!isColumn && !isRow && !holds(area, other)) continue;
        other = other.united(area);
        return;
    }
    // When the list is full, the area is left out, which only makes uncovered() return more.
    if (areas_.size() < most) areas_.push_back(area);
}

void CoveredAreas::removeTouched(const Rect& area) {
    for (Rect& each : areas_) {
        // Even a partial overlap drops the whole area, in outer groups too. The entry stays as a
        // null rectangle, because erasing it would shift the indexes in groupStarts_.
        if (each.intersects(area)) each = Rect::null();
    }
}

Rect CoveredAreas::uncovered(const Rect& area) const {
    Rect rest = area;
    for (const Rect& each : areas_) {
        if (!each.intersects(rest)) continue;
        // The rest must remain a rectangle, so an area cuts something off only if it spans the
        // full width or height and reaches an edge. From 100 x 100, a strip over the top 30 leaves
        // y 30 to 100; a strip across the middle leaves everything.
        bool coversLeft = each.minX() < rest.minX() + roundingError;
        bool coversRight = each.maxX() > rest.maxX() - roundingError;
        bool coversTop = each.minY() < rest.minY() + roundingError;
        bool coversBottom = each.maxY() > rest.maxY() - roundingError;
        bool isAcross = coversLeft && coversRight, isAlong = coversTop && coversBottom;
        if (isAcross && isAlong) return {};
        if (isAcross && coversTop) rest = {rest.x, each.maxY(), rest.width, rest.maxY() - each.maxY()};
        if (isAcross && coversBottom) rest.height = each.minY() - rest.y;
        if (isAlong && coversLeft) rest = {each.maxX(), rest.y, rest.maxX() - each.maxX(), rest.height};
        if (isAlong && coversRight) rest.width = each.minX() - rest.x;
    }
    return rest;
}

Rect CoveredAreas::mostCovering(const Rect& area) const {
    Rect result;
    double mostShared = 0;
    for (const Rect& each : areas_) {
        if (!each.intersects(area)) continue;
        Size shared = each.intersection(area).size();
        // The first of equally large overlaps wins. The result is the whole area, not just the
        // shared part, and a default Rect if none overlaps.
        if (shared.width * shared.height <= mostShared) continue;
        mostShared = shared.width * shared.height;
        result = each;
    }
    return result;
}

void CoveredAreas::beginGroup() { groupStarts_.push_back(areas_.size()); }

void CoveredAreas::endGroup() {
    // Must come before pop_back(), which makes the enclosing group the current one.
    areas_.resize(firstInGroup());
    groupStarts_.pop_back();
}

void CoveredAreas::endMaskedGroup(const Rect& solid) {
    // Unlike in endGroup(), the areas survive, cut to the solid part of the mask, and then belong
    // to the enclosing group.
    for (size_t i = firstInGroup(); i < areas_.size(); ++i) areas_[i] = areas_[i].intersection(solid);
    groupStarts_.pop_back();
}

}  // namespace ui
