#pragma once

#include <vector>

#include "platform/graphics/Geometry.h"

namespace ui {

// Comparisons that tolerate rounding errors.
inline constexpr double roundingError = 1e-6;
bool isNear(double a, double b);
bool holds(const Rect& outer, const Rect& inner);  // whether `outer` contains `inner`

// The areas of a canvas that are covered by opaque content, so that nothing needs to be painted behind it.
class CoveredAreas {
public:
    void add(const Rect& area);
    void removeTouched(const Rect& area);

    Rect uncovered(const Rect& area) const;  // a rectangle around the visible parts of `area`; empty if all is covered
    Rect mostCovering(const Rect& area) const;  // the covered area with the largest overlap; empty if none overlaps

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
