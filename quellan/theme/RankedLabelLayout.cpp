/*
 * Measures two labels, then stacks them by their baselines. The primary label is measured first
 * because its line count decides how many lines the secondary one may have, and both counts
 * together select the space at the top.
 */
#include "quellan/theme/RankedLabelLayout.h"

#include "quellan/theme/FixedSpaceLabelLayout.h"
#include "quellan/theme/LabelPlacement.h"

namespace quellan {

void RankedLabelLayout::layout(const ui::Rect& rect, const ui::TraitEnvironment& environment) {
    primaryLabel->setNumberOfLines(numberOfLines);
    ui::Size primarySize = primaryLabel->sizeThatFits(rect.size());
    bool isPrimaryOneLine = estimatedNumberOfLines(*primaryLabel, primarySize) == 1;

    secondaryLabel->setNumberOfLines(isPrimaryOneLine ? numberOfLines : 1);
    ui::Size secondarySize = secondaryLabel->sizeThatFits(rect.size());
    bool isSecondaryOneLine = estimatedNumberOfLines(*secondaryLabel, secondarySize) == 1;

    ui::TraitCollection traits = environment.traitCollection();
    // One label with several lines is enough to select the compressed space.
    const Dimension& space = isPrimaryOneLine && isSecondaryOneLine ? primaryRegularSpace : primaryCompressedSpace;
    lastPrimarySpace = space.value(traits);
    placeLabel(*primaryLabel, {rect.minX(), rect.minY() + lastPrimarySpace}, {rect.width, primarySize.height});
    // Read after the primary label is placed, because the distance to the secondary label starts
    // at its last baseline.
    double primaryBaseline = primaryLabel->frame().maxY() - primaryLabel->lastBaselineFromBottom();
    placeLabel(*secondaryLabel, {rect.minX(), primaryBaseline + secondarySpace.value(traits)},
               {rect.width, secondarySize.height});
}

}  // namespace quellan
