/*
 * Measures a link cell and fits its LinkView into it. Measuring needs no cell, only the texts, the
 * width and the traits, while the layout gives the LinkView the content view's area within its
 * margins.
 */
#include "quellan/product/LinkCollectionViewCell.h"

#include "quellan/theme/LabelPlacement.h"

namespace quellan {

constinit const ModelViewClass LinkCollectionViewCell::cellClass =
    modelViewClass<LinkCollectionViewCell>("LinkCollectionViewCell");

ui::Size LinkCollectionViewCell::size(const Link& link, ui::Size fitting, bool, const PageTraitEnvironment& page) {
    return {fitting.width, LinkView::height(link.descriptionText, link.summary, fitting.width, page.traitCollection())};
}

LinkCollectionViewCell::LinkCollectionViewCell() { contentView().addSubview(linkView_); }

void LinkCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    linkView_->setFrame(marginRect(contentView()));
}

}  // namespace quellan
