#pragma once

#include <vector>

#include "platform/text/Label.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

// A column of labels. Each one's last baseline lies a fixed space below that of the one before.
struct FixedSpaceLabelLayout {
    struct Attributes {
        Ref<ui::Label> label;
        Dimension space;  // for the first label from the top of the column
        bool hideIfEmpty = false;
    };

    std::vector<Attributes> labelAttributes;  // from top to bottom

    // Answers where the last baseline lies, or the top when nothing was placed.
    double layout(const ui::Rect& rect, const ui::TraitEnvironment& environment) const;
};

int estimatedNumberOfLines(ui::Label& label, ui::Size size);  // that a label of this height shows

}  // namespace quellan
