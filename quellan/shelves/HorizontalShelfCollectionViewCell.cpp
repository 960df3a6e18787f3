/*
 * Fits a horizontally scrolling shelf view into a list cell and connects it to the page. The shelf
 * view is made from the data source and replaced along with it, so the cell keeps the scroll
 * coordinator and selection handler itself and applies them to each new view. Events about items
 * travel from the shelf view through the cell to the page's delegate, while the section number
 * travels from the list's layout to the data source.
 */
#include "quellan/shelves/HorizontalShelfCollectionViewCell.h"

#include "platform/lists/CollectionViewLayout.h"
#include "quellan/shelves/ShelfContentType+ModelView.h"

namespace quellan {

constinit const ui::CellClass HorizontalShelfCollectionViewCell::cellClass{
    "HorizontalShelfCollectionViewCell", ui::makeCell<HorizontalShelfCollectionViewCell>};

std::string HorizontalShelfCollectionViewCell::reuseIdentifier(ShelfContentType type) {
    // Joins the class name, a dot and the identifier of the item type, so a cell is reused only
    // for shelves with the same type of items.
    return std::string(cellClass.name) + "." + std::string(quellan::reuseIdentifier(type));
}

void HorizontalShelfCollectionViewCell::setDataSource(Ref<PresenterShelfDataSource> dataSource) {
    if (shelfView_) {
        // Comes before dataSource_ changes, so whatever the old view reports while it ends its
        // display still belongs to the data source that the cell returns.
        shelfView_->endDisplay();
        shelfView_->removeFromSuperview();
    }
    dataSource_ = std::move(dataSource);
    shelfView_ = dataSource_ ? make<HorizontalShelfView>(dataSource_) : nullptr;
    if (!shelfView_) return;
    shelfView_->setHorizontalShelfDelegate(*this);
    shelfView_->setSnapToColumnAfterScrolling(true);
    shelfView_->setScrollCoordinator(scrollCoordinator_);
    shelfView_->setDidSelectHandler(didSelectHandler_);
    contentView().addSubview(shelfView_);
    // The new view gets its frame only in layoutSubviews(), which must therefore run again.
    setNeedsLayout();
}

void HorizontalShelfCollectionViewCell::reloadData() {
    if (shelfView_) shelfView_->reloadData();
}

void HorizontalShelfCollectionViewCell::setScrollCoordinator(Ref<ScrollCoordinatorProtocol> coordinator) {
    scrollCoordinator_ = std::move(coordinator);
    if (shelfView_) shelfView_->setScrollCoordinator(scrollCoordinator_);
}

void HorizontalShelfCollectionViewCell::setDidSelectHandler(std::function<bool(int)> handler) {
    didSelectHandler_ = std::move(handler);
    if (shelfView_) shelfView_->setDidSelectHandler(didSelectHandler_);
}

void HorizontalShelfCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    if (shelfView_) shelfView_->setFrame(contentView().bounds());
}

void HorizontalShelfCollectionViewCell::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    // The shelf view and its data source survive reuse; only the selection is cleared here.
    if (shelfView_) shelfView_->deselectItem();
}

void HorizontalShelfCollectionViewCell::applyLayoutAttributes(const ui::LayoutAttributes& attributes) {
    CollectionViewCell::applyLayoutAttributes(attributes);
    // When a section is inserted above, the list lays out this cell again with a new path. A shelf
    // that moves from section 3 to 4 thus updates its data source without a reload.
    if (dataSource_) dataSource_->setSection(attributes.indexPath.section);
}

// Removes the items from an off-screen cell, so that they load no artwork and play no video.
void HorizontalShelfCollectionViewCell::willMoveToSuperview(ui::View* superview) {
    CollectionViewCell::willMoveToSuperview(superview);
    // A null superview means that the cell is being removed. The shelf view itself stays in the
    // cell.
    if (!superview && shelfView_) shelfView_->endDisplay();
}

void HorizontalShelfCollectionViewCell::willDisplay(ui::CollectionViewCell& view, int index) {
    // The delegate is held weakly, so events that arrive after the page is gone are dropped.
    if (auto delegate = delegate_.lock()) delegate->willDisplayShelfItem(*this, view, index);
}

void HorizontalShelfCollectionViewCell::didEndDisplaying(ui::CollectionViewCell& view, int index) {
    if (auto delegate = delegate_.lock()) delegate->didEndDisplayingShelfItem(*this, view, index);
}

}  // namespace quellan
