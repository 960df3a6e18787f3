#pragma once

#include "quellan/lockups/ArtworkOverTextCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/RemovableCell.h"

namespace ui {
class Button;
}

namespace quellan {

// An item of an editable list, as wide as a column of the page. While the list is being edited, removable items have a
// remove button at their corner.
class EditableLockupCollectionViewCell : public ArtworkOverTextCell,
                                         public ModelView<EditableLockupCollectionViewCell, Lockup>,
                                         public RemovableCell {
public:
    static const ModelViewClass cellClass;

    static ui::Size size(const Lockup&, ui::Size, bool, const PageTraitEnvironment& page);

    EditableLockupCollectionViewCell();

    void apply(Lockup& lockup, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment& page);

    ui::Button& removeButton() const { return *removeButton_; }
    void setCanDelete(bool canDelete) override;
    void setDeleteAction(std::function<void()> action) override { deleteAction_ = std::move(action); }
    void setEditing(bool editing) override;

    void layoutSubviews() override;
    ui::View* hitTest(ui::Point point) override;

private:
    const Ref<ui::Button> removeButton_;
    std::function<void()> deleteAction_;
};

}  // namespace quellan
