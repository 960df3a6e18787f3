#pragma once

#include <vector>

#include "platform/graphics/Geometry.h"

namespace ui {

// Comparisons that ignore rounding errors between edges that meet.
inline constexpr double roundingError = 1e-6;
bool isNear(double a, double b);
bool holds(const Rect& outer, const Rect& inner);

// The areas of a canvas that something opaque covers, so that nothing behind needs to be painted there.
class CoveredAreas {
public:
    void add(const Rect& area);
    void removeTouched(const Rect& area);

    Rect uncovered(const Rect& area) const;     // a rectangle around its visible parts; empty if there are none
    Rect mostCovering(const Rect& area) const;  // the covered area that shares most with this one; empty if none does

    // Areas added inside a group apply only to that group. If the group is masked, those inside the solid part of its
    // mask apply to everything behind it, too.
    void beginGroup();
    void endGroup();
    void endMaskedGroup(const Rect& solid);

private:
    size_t firstInGroup() const { return groupStarts_.empty() ? 0 : groupStarts_.back(); }

    std::vector<Rect> areas_;
    std::vector<size_t> groupStarts_;  // for each open group: the index of its first area
};

}  // namespace ui
