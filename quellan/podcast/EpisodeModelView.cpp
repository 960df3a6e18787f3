#include "quellan/podcast/EpisodeModelView.h"

#include <cmath>

#include "quellan/views/DividerView.h"

namespace quellan {

static double heightAround(const PageTraitEnvironment& page) {
    ui::EdgeInsets margins = episodeRowMargins(page);
    return margins.top + margins.bottom + containerSeparatorHeight;
}

ui::Size EpisodeRowSizes::size(const EpisodeLockup& episode, double width, const PageTraitEnvironment& page,
                               QuellanArtworkStyle style) {
    ui::EdgeInsets margins = page.pageMarginInsets();
    double content = EpisodeView::height(episode, width - margins.left - margins.right, page, style);
    return {std::floor(width), std::floor(content + heightAround(page))};
}

double EpisodeRowSizes::estimatedHeight(const PageTraitEnvironment& page, QuellanArtworkStyle style) {
    ui::EdgeInsets margins = page.pageMarginInsets();
    return EpisodeView::estimatedHeight(page, style) + heightAround(page) + margins.top + margins.bottom;
}

HorizontalShelfLayout EpisodeRowSizes::horizontalShelfLayout(int rowsPerColumn, const PageTraitEnvironment& page,
                                                             QuellanArtworkStyle style) {
    return {.contentMargin = page.pageMarginInsets(),
            .itemSize = {page.pageColumnWidth(), EpisodeView::estimatedHeight(page, style) + heightAround(page)},
            .itemSpacing = {page.pageColumnMargin(),
                            DividerView::height(DividerView::Style::smallLockup, page.traitCollection())},
            .itemsHaveSeparators = true,
            .rowsPerColumn = rowsPerColumn};
}

}  // namespace quellan
