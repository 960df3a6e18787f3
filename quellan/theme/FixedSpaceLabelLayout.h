#pragma once

#include <vector>

#include "platform/text/Label.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

// A column of labels with fixed distances between their last baselines.
struct FixedSpaceLabelLayout {
    struct Attributes {
        Ref<ui::Label> label;
        // Distance from the previous label's last baseline, or from the column's top, to this label's last baseline.
        Dimension space;
        bool hideIfEmpty = false;  // skips an empty label, and its space
    };

    std::vector<Attributes> labelAttributes;  // from top to bottom

    // Returns the y of the last baseline, or the top of `rect` if all labels were skipped.
    double layout(const ui::Rect& rect, const ui::TraitEnvironment& environment) const;
};

int estimatedNumberOfLines(ui::Label& label, ui::Size size);  // how many lines fit into the height

}  // namespace quellan
