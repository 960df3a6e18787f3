/*
 * Embeds an exchangeable collection view in a table row. The cell remembers the data source and
 * the delegate itself, so they and the collection view can be set in any order.
 */
#include "quellan/shelves/CollectionTableViewCell.h"

namespace quellan {

constinit const ui::CellClass CollectionTableViewCell::cellClass{"CollectionTableViewCell",
                                                                 ui::makeCell<CollectionTableViewCell>};

void CollectionTableViewCell::setCollectionView(Ref<ui::CollectionView> collectionView) {
    if (collectionView_) collectionView_->removeFromSuperview();
    collectionView_ = std::move(collectionView);
    // Null leaves the row empty, but the data source and delegate are kept for the next collection
    // view.
    if (!collectionView_) return;
    collectionView_->setFrame(contentView().bounds());
    collectionView_->setDataSource(dataSource_);
    collectionView_->setDelegate(delegate_);
    contentView().addSubview(collectionView_);
}

void CollectionTableViewCell::setDataSource(Ref<ui::CollectionViewDataSource> dataSource) {
    dataSource_ = std::move(dataSource);
    if (collectionView_) collectionView_->setDataSource(dataSource_);
}

void CollectionTableViewCell::setDelegate(Weak<ui::CollectionViewDelegate> delegate) {
    delegate_ = std::move(delegate);
    if (collectionView_) collectionView_->setDelegate(delegate_);
}

void CollectionTableViewCell::prepareForReuse() {
    TableViewCell::prepareForReuse();
    // Only the selection style is set again; the data source and delegate stay until they are
    // replaced.
    setSelectionStyle(ui::CellSelectionStyle::none);
}

void CollectionTableViewCell::layoutSubviews() {
    TableViewCell::layoutSubviews();
    // Follows the content view, whose size may have changed since setCollectionView().
    if (collectionView_) collectionView_->setFrame(contentView().bounds());
}

}  // namespace quellan
