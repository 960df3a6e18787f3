/*
 * Shows a brick as a single image in a fixed shape. Every size starts from a width and follows
 * from the aspect ratio, so no brick has to be examined for it. Vertical lists use the full
 * fitting width, horizontal shelves a narrower one taken from the page's column, and prefetching
 * picks between the two in the same way, so that images are loaded in the size they are shown.
 */
#include "quellan/lockups/BrickCollectionViewCell.h"

#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

namespace {

// The height follows from the width: at 11 to 7, a width of 220 gives a height of 140.
ui::Size brickSize(double width) {
    constexpr AspectRatio ratio = BrickCollectionViewCell::artworkAspectRatio;
    return {width, ratio.vertical / ratio.horizontal * width};
}

// One and a half bricks fit into a column, so that the next one is partly visible.
ui::Size shelfItemSize(const PageTraitEnvironment& page) {
    // A column of 345 with a margin of 15 gives (345 - 15) / 1.5 = 220, and so an item of 220 by
    // 140.
    return brickSize((page.pageColumnWidth() - page.pageColumnMargin()) / 1.5);
}

}  // namespace

constinit const ModelViewClass BrickCollectionViewCell::cellClass =
    modelViewClass<BrickCollectionViewCell>("BrickCollectionViewCell");

std::optional<ArtworkSize> BrickCollectionViewCell::artworkPrefetchSize(ModelViewLayoutAxis axis, ui::Size fitting,
                                                                        const PageTraitEnvironment& page) {
    // On a horizontal shelf the fitting size is ignored, as it is in horizontalShelfLayout; the
    // two must agree.
    return ArtworkSize{axis == ModelViewLayoutAxis::horizontal ? shelfItemSize(page) : brickSize(fitting.width)};
}

ui::Size BrickCollectionViewCell::size(const Brick&, ui::Size fitting, bool, const PageTraitEnvironment&) {
    return brickSize(fitting.width);
}

HorizontalShelfLayout BrickCollectionViewCell::horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                                     const PageTraitEnvironment& page, ui::Size) {
    return makeHorizontalShelfLayout(shelfItemSize(page), rowsPerColumn, page);
}

BrickCollectionViewCell::BrickCollectionViewCell() : artworkView_(ArtworkView::brickArtworkView()) {
    contentView().addSubview(artworkView_);
}

// The label for accessibility is the only content set here, because the texts in the image cannot
// be read out otherwise.
void BrickCollectionViewCell::apply(Brick& brick, ModelViewLayoutAxis, bool, const Hints&,
                                    const PageTraitEnvironment&) {
    setAccessibilityLabel(brick.accessibilityLabel);
}

// The same rectangle as the image's frame in layoutSubviews. It depends on the cell's current
// size, so ask for it only after the cell has been sized.
ui::Size BrickCollectionViewCell::preferredArtworkSize() const { return marginRect(contentView()).size(); }

void BrickCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    artworkView_->setFrame(marginRect(contentView()));
}

}  // namespace quellan
