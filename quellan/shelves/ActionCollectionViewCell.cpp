#include "quellan/shelves/ActionCollectionViewCell.h"

#include "quellan/theme/Dimension.h"
#include "quellan/theme/Theme.h"

namespace quellan {

constinit const ModelViewClass ActionCollectionViewCell::cellClass =
    modelViewClass<ActionCollectionViewCell>("ActionCollectionViewCell");

std::optional<double> ActionCollectionViewCell::spaceBelow(std::optional<ShelfContentType> next, bool, PageTraits page,
                                                           ModelViewLayoutAxis) {
    return next == ShelfContentType::editableLockup ? Dimension::bodySpace16.value(page.traitCollection()) : 0;
}

ActionCollectionViewCell::ActionCollectionViewCell() : row_(make<ActionRowContent>()) {
    auto background = make<ui::View>();
    background->setBackgroundColor(Theme::cellDividerColor);
    setSelectedBackgroundView(background);
    row_->setFrame(contentView().bounds());
    contentView().addSubview(row_);
}

void ActionCollectionViewCell::apply(Action& action, ModelViewLayoutAxis axis, bool isLastItem, Hints,
                                     PageTraits page) {
    row_->apply(action, action.accessoryText, page);
    row_->placeSeparator(axis, isLastItem, page);
}

void ActionCollectionViewCell::fetchArtwork(const Ref<Artwork>& artwork, ArtworkLoader& loader) {
    if (!artwork) return forgetArtworkFetch(loader);
    row_->setHasArtwork(true);
    CellWithArtworkView::fetchArtwork(artwork, loader);
}

void ActionCollectionViewCell::forgetArtworkFetch(ArtworkLoader& loader) {
    if (!artworkView()) return;
    CellWithArtworkView::forgetArtworkFetch(loader);
    row_->setHasArtwork(false);
}

}  // namespace quellan
