/*
 * Shows a small lockup as a row of a list or as an item of a horizontal shelf. The divider's
 * height is counted in one of two places: size() adds it to the row, whereas
 * horizontalShelfLayout() puts it into the spacing between items. apply() and size() must agree on
 * which item has no divider, as the layout takes the divider's space from the cell.
 */
#include "quellan/lockups/SmallLockupCollectionViewCell.h"

#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

constinit const ModelViewClass SmallLockupCollectionViewCell::cellClass =
    modelViewClass<SmallLockupCollectionViewCell>("SmallLockupCollectionViewCell");

// The same size as preferredArtworkSize() returns, so that prefetching and display ask for the
// same image.
std::optional<ArtworkSize> SmallLockupCollectionViewCell::artworkPrefetchSize(ModelViewLayoutAxis, ui::Size,
                                                                              const PageTraitEnvironment&) {
    return ArtworkSize{SmallLockupView::preferredArtworkSize};
}

ui::Size SmallLockupCollectionViewCell::size(const Lockup&, ui::Size fitting, bool isLastItem,
                                             const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    // The last item is lower by the divider's height, matching apply(), which gives it no divider.
    double divider = isLastItem ? 0 : DividerView::height(defaultDividerStyle, traits);
    return {fitting.width, SmallLockupView::preferredHeight(traits) + divider};
}

HorizontalShelfLayout SmallLockupCollectionViewCell::horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                                           const PageTraitEnvironment& page, ui::Size) {
    ui::TraitCollection traits = page.traitCollection();
    // The item height leaves out the divider, because the vertical spacing already holds it;
    // adding it to both would count it twice.
    return {.contentMargin = page.pageMarginInsets(),
            .itemSize = {page.pageColumnWidth(), SmallLockupView::preferredHeight(traits)},
            .itemSpacing = {page.pageColumnMargin(), DividerView::height(defaultDividerStyle, traits)},
            .itemsHaveSeparators = true,
            .rowsPerColumn = rowsPerColumn};
}

SmallLockupCollectionViewCell::SmallLockupCollectionViewCell() : divider_(*this, contentView()) {
    contentView().addSubview(lockupView_);
}

void SmallLockupCollectionViewCell::apply(Lockup& lockup, ModelViewLayoutAxis, bool isLastItem, const Hints&,
                                          const PageTraitEnvironment&) {
    setDividerStyle(isLastItem ? std::nullopt : std::optional(defaultDividerStyle));
    lockupView_->apply(lockup);
}

void SmallLockupCollectionViewCell::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    // Otherwise a reused cell would show the previous item's icon until the new one is loaded.
    artworkView()->setImage(nullptr, false);
}

void SmallLockupCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    // The divider is placed first; the lockup gets the rectangle that layOut() returns.
    lockupView_->setFrame(divider_.layOut(marginRect(contentView())));
}

}  // namespace quellan
