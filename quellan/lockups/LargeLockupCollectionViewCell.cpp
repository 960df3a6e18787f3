/*
 * Sizes and fills shelf items with large artwork. The static methods and apply() start from the
 * same item width, so that the prefetched image, the reserved space and the displayed content
 * agree.
 */
#include "quellan/lockups/LargeLockupCollectionViewCell.h"

namespace quellan {

namespace {

// The column minus one gap, halved: a column of 370 with a margin of 10 gives items of 180.
double itemWidth(const PageTraitEnvironment& page) { return (page.pageColumnWidth() - page.pageColumnMargin()) / 2; }

}  // namespace

constinit const ModelViewClass LargeLockupCollectionViewCell::cellClass =
    modelViewClass<LargeLockupCollectionViewCell>("LargeLockupCollectionViewCell");

std::optional<ArtworkSize> LargeLockupCollectionViewCell::artworkPrefetchSize(ModelViewLayoutAxis, ui::Size,
                                                                              const PageTraitEnvironment& page) {
    // The same content mode that uncroppedContentMode() returns for the displayed image.
    return ArtworkSize{{itemWidth(page), itemWidth(page)}, ui::ContentMode::bottom};
}

// The lockup is ignored, so the items of a page share one size.
ui::Size LargeLockupCollectionViewCell::size(const Lockup&, ui::Size, bool, const PageTraitEnvironment& page) {
    return itemSize(itemWidth(page), page.traitCollection());
}

HorizontalShelfLayout LargeLockupCollectionViewCell::horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                                           const PageTraitEnvironment& page, ui::Size) {
    return makeHorizontalShelfLayout(itemSize(itemWidth(page), page.traitCollection()), rowsPerColumn, page);
}

void LargeLockupCollectionViewCell::apply(Lockup& lockup, ModelViewLayoutAxis, bool, const Hints&,
                                          const PageTraitEnvironment& page) {
    show(lockup, itemWidth(page));
}

}  // namespace quellan
