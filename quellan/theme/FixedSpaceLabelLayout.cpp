/*
 * Walks down a column from baseline to baseline, placing each label by its last baseline, and
 * estimates line counts from similar metrics.
 */
#include "quellan/theme/FixedSpaceLabelLayout.h"

#include <algorithm>
#include <cmath>

namespace quellan {

double FixedSpaceLabelLayout::layout(const ui::Rect& rect, const ui::TraitEnvironment& environment) const {
    double baseline = rect.minY();
    for (const auto& [label, space, hideIfEmpty] : labelAttributes) {
        ui::Size size = label->sizeThatFits(rect.size());
        if (hideIfEmpty && !(size.width > 0 && size.height > 0)) continue;
        baseline += space.value(environment.traitCollection());
        double top = baseline - (size.height - label->lastBaselineFromBottom());
        label->setFrame({rect.minX(), top, rect.width, size.height});
    }
    return baseline;
}

int estimatedNumberOfLines(ui::Label& label, ui::Size size) {
    // With height 60, baselines 16 from the top and 4 from the bottom, and line height 20, 40 / 20
    // adds 2 lines to the first.
    double further = size.height - label.lastBaselineFromBottom() - label.firstBaselineFromTop();
    double lines = std::round(further / label.font().lineHeight());
    // The cap keeps the cast within int.
    return lines > 0 ? int(std::min(lines, 1e6)) + 1 : 1;
}

}  // namespace quellan
