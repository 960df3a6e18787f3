/*
 * Fits a collection page into the container at its current bounds and stops that page's own
 * collection from scrolling.
 */
#include "quellan/views/TableViewFooterContainerView.h"

#include "platform/controllers/CollectionViewController.h"

namespace quellan {

void TableViewFooterContainerView::addContent(ui::CollectionViewController& page) {
    page.view().setFrame(bounds());
    page.collectionView().setScrollEnabled(false);
    addSubview(page.view());
    hasContent_ = true;
}

}  // namespace quellan
