/*
 * Combines the page's side margins with a vertical space that depends on the text size.
 */
#include "quellan/podcast/EpisodeRowMargins.h"

#include "quellan/theme/Dimension.h"

namespace quellan {

ui::EdgeInsets episodeRowMargins(const PageTraitEnvironment& page) {
    constexpr Dimension caption2Space8{8, ui::TextStyle::caption2};
    double space = caption2Space8.value(page.traitCollection());
    ui::EdgeInsets margins = page.pageMarginInsets();
    // The order is top, left, bottom, right.
    return {space, margins.left, space, margins.right};
}

}  // namespace quellan
