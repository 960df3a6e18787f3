/*
 * Shows an action as a collection view row by filling an ActionRowContent, and works out the space
 * around it. Text, margins and separator are set by apply(). Artwork comes separately through
 * fetchArtwork() and forgetArtworkFetch(), which show or hide the row's artwork view in step with
 * the loader.
 */
#include "quellan/shelves/ActionCollectionViewCell.h"

#include <algorithm>

#include "quellan/theme/Dimension.h"
#include "quellan/theme/Theme.h"

namespace quellan {

constinit const ModelViewClass ActionCollectionViewCell::cellClass =
    modelViewClass<ActionCollectionViewCell>("ActionCollectionViewCell");

// The row applies the content margins itself, so the section adds only the rest of the page's margins.
SideInsets ActionCollectionViewCell::horizontalInsets(SideInsets proposed, const PageTraitEnvironment& page) {
    ui::EdgeInsets inRow = page.contentMarginInsets();
    // With a proposed inset of 20 and a content margin of 16 the section adds 4. With a proposed
    // 10 it adds 0 and not -6.
    return {std::max(proposed.left - inRow.left, 0.0), std::max(proposed.right - inRow.right, 0.0)};
}

std::optional<double> ActionCollectionViewCell::spaceBelow(std::optional<ShelfContentType> next, bool,
                                                           const PageTraitEnvironment& page, ModelViewLayoutAxis) {
    return next == ShelfContentType::editableLockup ? Dimension::bodySpace16.value(page.traitCollection()) : 0;
}

ActionCollectionViewCell::ActionCollectionViewCell() : row_(make<ActionRowContent>()) {
    auto background = make<ui::View>();
    background->setBackgroundColor(Theme::cellDividerColor);
    setSelectedBackgroundView(background);
    row_->setFrame(contentView().bounds());
    contentView().addSubview(row_);
}

void ActionCollectionViewCell::apply(Action& action, ModelViewLayoutAxis axis, bool isLastItem, const Hints&,
                                     const PageTraitEnvironment& page) {
    row_->apply(action, action.accessoryText, page);
    if (axis == ModelViewLayoutAxis::vertical) row_->setLayoutMargins(page.contentMarginInsets());
    row_->placeSeparator(axis, isLastItem);
    bool isWithinPage = spaceBesideContent(page.pageContainerSize().width) > 0;
    // Reads the margins, so it has to follow the setLayoutMargins() call above.
    if (isWithinPage) row_->setSeparatorInset(row_->layoutMargins());  // the row does not reach the edge
}

void ActionCollectionViewCell::fetchArtwork(const Ref<Artwork>& artwork, ArtworkLoader& loader) {
    // Without artwork the earlier fetch is dropped, so a reused cell does not keep the image of
    // its last action.
    if (!artwork) return forgetArtworkFetch(loader);
    // Must precede the base call, because artworkView() is null until the row has artwork.
    row_->setHasArtwork(true);
    CellWithArtworkView::fetchArtwork(artwork, loader);
}

void ActionCollectionViewCell::forgetArtworkFetch(ArtworkLoader& loader) {
    if (!artworkView()) return;
    // The reverse order of fetchArtwork(): the base class goes first, while the artwork view still
    // exists.
    CellWithArtworkView::forgetArtworkFetch(loader);
    row_->setHasArtwork(false);
}

}  // namespace quellan
