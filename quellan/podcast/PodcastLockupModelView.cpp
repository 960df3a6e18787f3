#include "quellan/podcast/PodcastLockupModelView.h"

#include "quellan/theme/Dimension.h"

namespace quellan {

ui::EdgeInsets podcastLockupMargins(const PageTraitEnvironment& page) {
    constexpr Dimension verticalSpace{17, ui::TextStyle::body};
    double space = verticalSpace.value(page.traitCollection());
    ui::EdgeInsets margins = page.pageMarginInsets();
    return {space, margins.left, space, margins.right};
}

}  // namespace quellan
