/*
 * Computes the sizes of episode rows by adding margins and the separator to the heights that
 * EpisodeView measures. Lists that know the episode get its own height, while horizontal shelves
 * use one estimated height for all items. The cells pass their artwork style, which must be the
 * one they display.
 */
#include "quellan/podcast/EpisodeModelView.h"

#include <cmath>

#include "quellan/views/DividerView.h"

namespace quellan {

constinit const ModelViewClass EpisodeCollectionViewCell::cellClass =
    modelViewClass<EpisodeCollectionViewCell>("EpisodeCollectionViewCell");
constinit const ModelViewClass EpisodeTableViewCell::cellClass =
    modelViewClass<EpisodeTableViewCell>("EpisodeTableViewCell");
constinit const ModelViewClass EpisodeWithArtworkCollectionViewCell::cellClass =
    modelViewClass<EpisodeWithArtworkCollectionViewCell>("EpisodeWithArtworkCollectionViewCell");
constinit const ModelViewClass EpisodeWithArtworkTableViewCell::cellClass =
    modelViewClass<EpisodeWithArtworkTableViewCell>("EpisodeWithArtworkTableViewCell");

// The vertical space that a row adds to its EpisodeView. The separator counts even in rows that
// hide it.
static double heightAround(const PageTraitEnvironment& page) {
    ui::EdgeInsets margins = episodeRowMargins(page);
    return margins.top + margins.bottom + containerSeparatorHeight;
}

ui::Size EpisodeRowSizes::size(const EpisodeLockup& episode, double width, const PageTraitEnvironment& page,
                               QuellanArtworkStyle style) {
    ui::EdgeInsets margins = page.pageMarginInsets();
    // The episode is measured without the side margins, but the returned width includes them: for
    // a width of 320 and margins of 16, it is measured at 288.
    double content = EpisodeView::height(episode, width - margins.left - margins.right, page, style);
    return {std::floor(width), std::floor(content + heightAround(page))};
}

double EpisodeRowSizes::estimatedHeight(const PageTraitEnvironment& page, QuellanArtworkStyle style) {
    ui::EdgeInsets margins = page.pageMarginInsets();
    return EpisodeView::estimatedHeight(page, style) + heightAround(page) + margins.top + margins.bottom;
}

HorizontalShelfLayout EpisodeRowSizes::horizontalShelfLayout(int rowsPerColumn, const PageTraitEnvironment& page,
                                                             QuellanArtworkStyle style) {
    // The page margins surround the whole shelf, so the items have none at their sides. The height
    // is the estimate because the items share one size, whichever episode they show.
    return {.contentMargin = page.pageMarginInsets(),
            .itemSize = {page.pageColumnWidth(), EpisodeView::estimatedHeight(page, style) + heightAround(page)},
            .itemSpacing = {page.pageColumnMargin(),
                            DividerView::height(DividerView::Style::smallLockup, page.traitCollection())},
            .itemsHaveSeparators = true,
            .rowsPerColumn = rowsPerColumn};
}

}  // namespace quellan
