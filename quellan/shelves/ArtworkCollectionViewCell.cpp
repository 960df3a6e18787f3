/*
 * Sizes a cell to the aspect ratio of its artwork and keeps the image view as large as the content
 * view.
 */
#include "quellan/shelves/ArtworkCollectionViewCell.h"

#include "quellan/views/ArtworkView.h"

namespace quellan {

constinit const ModelViewClass ArtworkCollectionViewCell::cellClass =
    modelViewClass<ArtworkCollectionViewCell>("ArtworkCollectionViewCell");

ui::Size ArtworkCollectionViewCell::size(const Artwork& artwork, ui::Size fitting, bool, const PageTraitEnvironment&) {
    // Artwork of 800 x 400 at a width of 320 becomes 160 high. Artwork without a size gets no
    // height, which also avoids a division by its width.
    return {fitting.width, artwork.hasSize() ? fitting.width * artwork.height / artwork.width : 0};
}

ArtworkCollectionViewCell::ArtworkCollectionViewCell() : artworkView_(make<ArtworkView>()) {
    contentView().addSubview(artworkView_);
}

void ArtworkCollectionViewCell::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    // Otherwise a reused cell would show the previous image until the next one arrives.
    artworkView_->setImage(nullptr, false);
}

void ArtworkCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    artworkView_->setFrame(contentView().bounds());
}

}  // namespace quellan
