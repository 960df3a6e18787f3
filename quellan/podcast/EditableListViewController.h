#pragma once

#include "quellan/podcast/ShelfListViewController.h"
#include "quellan/shelves/EditingShelfDataSource.h"

namespace quellan {

// Base of lists whose rows can be moved or deleted, or stay highlighted after a tap, as allowed by the presenter.
class EditableListViewController : public ShelfListViewController, public virtual EditablePresenterView {
public:
    void setListEditing(bool isEditing) override;

    bool shouldHighlightItem(ui::CollectionView&, ui::IndexPath path) override;
    bool shouldSelectItem(ui::CollectionView&, ui::IndexPath path) override;
    void didDeselectItem(ui::CollectionView&, ui::IndexPath path) override;

    bool canMoveItem(ui::CollectionView&, ui::IndexPath path) override;
    ui::IndexPath targetForMove(ui::CollectionView&, ui::IndexPath from, ui::IndexPath proposed) override;
    void moveItem(ui::CollectionView&, ui::IndexPath from, ui::IndexPath to) override;

protected:
    EditableListViewController(Ref<ui::CollectionViewLayout> layout, Ref<EditingShelfPresenter> presenter,
                               Ref<ArtworkLoader> artworkLoader);

    EditingShelfDataSource& shelfDataSource() const {
        return static_cast<EditingShelfDataSource&>(ShelfListViewController::shelfDataSource());
    }
};

}  // namespace quellan
