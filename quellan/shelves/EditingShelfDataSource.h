#pragma once

#include "kit/presenters/EditingShelfPresenter.h"
#include "platform/lists/TableViewCell.h"
#include "quellan/shelves/ShelfDataSource.h"

namespace quellan {

// Data source for shelves with rows that the user can move, delete and select, as far as the presenter allows it.
class EditingShelfDataSource : public ShelfDataSource {
public:
    explicit EditingShelfDataSource(Ref<EditingShelfPresenter> presenter);

    ui::CellEditingStyle editingStyle(ui::IndexPath path) const;
    bool shouldIndentWhileEditing(ui::IndexPath path, const ui::CollectionView& list) const;
    bool shouldHighlightItem(ui::IndexPath path) const { return presenter_->canSelectItem(path); }
    bool shouldSelectItem(ui::IndexPath path) const { return presenter_->canSelectItem(path); }
    void didDeselectItem(ui::IndexPath path) { presenter_->didDeselectItem(path); }

    bool canMoveItem(ui::IndexPath path) const { return presenter_->canMoveItem(path); }
    ui::IndexPath targetIndexPath(ui::IndexPath from, ui::IndexPath proposed) const;

    // Change only the presenter's data. The list moves its row itself, but the caller must remove a deleted item's row.
    void moveItem(ui::IndexPath from, ui::IndexPath to);
    void deleteItem(ui::IndexPath path);

    void willDisplay(ui::CollectionViewCell& cell, ui::IndexPath path, ArtworkLoader& loader,
                     const PageTraitEnvironment& page, ui::CollectionView& list) override;
    void didSelectItem(ui::IndexPath shown, ui::IndexPath inPresenter, ui::CollectionView& list) override;

private:
    void makeRemovable(ui::CollectionViewCell& cell, ui::IndexPath path, ui::CollectionView& list);
    void removeItem(const Weak<ui::ReusableView>& shown, ui::CollectionView& list);

    const Ref<EditingShelfPresenter> presenter_;
};

}  // namespace quellan
