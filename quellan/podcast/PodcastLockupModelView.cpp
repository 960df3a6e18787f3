/*
 * Computes the margins that the lockup cells put around their content, and defines the class
 * objects by which lists make those cells.
 */
#include "quellan/podcast/PodcastLockupModelView.h"

#include "quellan/theme/Dimension.h"

namespace quellan {

constinit const ui::CellClass PodcastLockupCollectionViewCell::cellClass{"PodcastLockupCollectionViewCell",
                                                                         ui::makeCell<PodcastLockupCollectionViewCell>};
constinit const ui::CellClass PodcastLockupTableViewCell::cellClass{"PodcastLockupTableViewCell",
                                                                    ui::makeCell<PodcastLockupTableViewCell>};

ui::EdgeInsets podcastLockupMargins(const PageTraitEnvironment& page) {
    constexpr Dimension verticalSpace{17, ui::TextStyle::body};
    // Depends on the traits of the page, so measuring a cell and applying a lockup to it must use
    // the same page.
    double space = verticalSpace.value(page.traitCollection());
    ui::EdgeInsets margins = page.pageMarginInsets();
    return {space, margins.left, space, margins.right};
}

}  // namespace quellan
