/*
 * Declares a row that owns a collection view and forwards a data source and delegate to it, now or
 * as soon as a collection view is set.
 */
#pragma once

#include "platform/lists/CollectionView.h"
#include "platform/lists/TableViewCell.h"
#include "quellan/Kit.h"

namespace quellan {

// A table row that contains a collection view.
class CollectionTableViewCell : public ui::TableViewCell {
public:
    static const ui::CellClass cellClass;

    const Ref<ui::CollectionView>& collectionView() const { return collectionView_; }
    void setCollectionView(Ref<ui::CollectionView> collectionView);
    const Ref<ui::CollectionViewDataSource>& dataSource() const { return dataSource_; }
    void setDataSource(Ref<ui::CollectionViewDataSource> dataSource);
    // Null if no delegate was set or if it no longer exists.
    Ref<ui::CollectionViewDelegate> delegate() const { return delegate_.lock(); }
    void setDelegate(Weak<ui::CollectionViewDelegate> delegate);

    void prepareForReuse() override;  // keeps the collection view
    void layoutSubviews() override;

private:
    Ref<ui::CollectionView> collectionView_;
    // Held strongly, so the cell keeps its data source alive, whereas the delegate must be owned
    // elsewhere.
    Ref<ui::CollectionViewDataSource> dataSource_;
    Weak<ui::CollectionViewDelegate> delegate_;
};

}  // namespace quellan
