#pragma once

#include "platform/text/Label.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

// Two labels that share a number of lines: the lower one gets a single line when the upper one needs several, and the
// upper one moves up unless both take one line.
struct RankedLabelLayout {
    Ref<ui::Label> primaryLabel, secondaryLabel;
    Dimension primaryRegularSpace;     // from the top to the first baseline
    Dimension primaryCompressedSpace;  // the same when one of them takes more lines
    Dimension secondarySpace;          // from the upper label's last baseline
    int numberOfLines = 0;             // that either may have; 0: any
    double lastPrimarySpace = 0;       // as it was last laid out

    void layout(const ui::Rect& rect, const ui::TraitEnvironment& environment);
};

}  // namespace quellan
