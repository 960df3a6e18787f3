#pragma once

#include "kit/presenters/ActionListPresenter.h"
#include "platform/lists/TableLayout.h"
#include "quellan/flow/CollapsingExpandingNotifiable.h"
#include "quellan/podcast/EditableListViewController.h"

namespace quellan {

// Base of the lists of actions in the library's page. That page scrolls them, and shows their loading and errors. In a
// split view, the row of the open page stays highlighted.
class ActionListViewController : public EditableListViewController,
                                 public virtual ui::TableLayoutDelegate,
                                 public virtual CollapsingExpandingNotifiable {
public:
    void viewDidLoad() override;
    void didMoveToParent(ui::ViewController* parent) override;
    void didExpand(ui::SplitViewController&) override { presenter_->setCollapsed(false); }
    void didCollapse(ui::SplitViewController&) override { presenter_->setCollapsed(true); }

    void setListReordering(bool) override {}  // not needed: rows that can move have grips while editing

    double heightForRow(ui::CollectionView& list, ui::IndexPath path) override;
    double heightForHeader(ui::CollectionView& list, int section) override;
    ui::CellEditingStyle editingStyle(ui::CollectionView&, ui::IndexPath path) override;
    bool shouldIndentWhileEditing(ui::CollectionView& list, ui::IndexPath path) override;
    void commitEditing(ui::CollectionView& list, ui::CellEditingStyle style, ui::IndexPath path) override;

protected:
    ActionListViewController(Ref<ActionListPresenter> presenter, Ref<ArtworkLoader> artworkLoader);

private:
    const Ref<ActionListPresenter> presenter_;
};

}  // namespace quellan
