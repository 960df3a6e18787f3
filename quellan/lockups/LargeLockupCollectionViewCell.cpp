#include "quellan/lockups/LargeLockupCollectionViewCell.h"

namespace quellan {

namespace {

double itemWidth(PageTraits page) { return (page.pageColumnWidth() - page.pageColumnMargin()) / 2; }

}  // namespace

constinit const ModelViewClass LargeLockupCollectionViewCell::cellClass =
    modelViewClass<LargeLockupCollectionViewCell>("LargeLockupCollectionViewCell");

std::optional<ArtworkSize> LargeLockupCollectionViewCell::artworkPrefetchSize(ModelViewLayoutAxis, ui::Size,
                                                                              PageTraits page) {
    return ArtworkSize{{itemWidth(page), itemWidth(page)}, ui::ContentMode::bottom};
}

ui::Size LargeLockupCollectionViewCell::size(const Lockup&, ui::Size, bool, PageTraits page) {
    return itemSize(itemWidth(page), page.traitCollection());
}

HorizontalShelfLayout LargeLockupCollectionViewCell::horizontalShelfLayout(int rowsPerColumn, Hints, PageTraits page,
                                                                           ui::Size) {
    return {.contentMargin = page.pageMarginInsets(),
            .itemSize = itemSize(itemWidth(page), page.traitCollection()),
            .itemSpacing = {page.pageColumnMargin(), 0},
            .rowsPerColumn = rowsPerColumn};
}

void LargeLockupCollectionViewCell::apply(Lockup& lockup, ModelViewLayoutAxis, bool, Hints, PageTraits page) {
    show(lockup, itemWidth(page));
}

}  // namespace quellan
