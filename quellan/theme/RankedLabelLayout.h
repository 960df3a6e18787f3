#pragma once

#include "platform/text/Label.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

// Places one label below the other. If the primary label needs several lines, the secondary one gets a single line.
struct RankedLabelLayout {
    Ref<ui::Label> primaryLabel, secondaryLabel;
    Dimension primaryRegularSpace;     // from the top to the first baseline, if each label has one line
    Dimension primaryCompressedSpace;  // from the top to the first baseline, if one of the labels has more lines
    Dimension secondarySpace;          // from the primary label's last baseline to the secondary label's first one
    int numberOfLines = 0;             // the limit for each label; 0: no limit
    double lastPrimarySpace = 0;       // set by layout(): the distance from the top to the first baseline

    void layout(const ui::Rect& rect, const ui::TraitEnvironment& environment);
};

}  // namespace quellan
