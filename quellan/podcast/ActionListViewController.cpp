/*
 * Answers the table layout's questions about heights and editing from the shelf data source, so
 * that rows and data follow the same index paths. It also keeps the presenter informed whether the
 * split view is collapsed.
 */
#include "quellan/podcast/ActionListViewController.h"

#include "platform/controllers/SplitViewController.h"

namespace quellan {

// The base gets a copy of the presenter, and only then is the argument moved into the field, since
// bases are initialized first.
ActionListViewController::ActionListViewController(Ref<ActionListPresenter> presenter, Ref<ArtworkLoader> artworkLoader)
    : EditableListViewController(make<ui::TableLayout>(), presenter, std::move(artworkLoader)),
      presenter_(std::move(presenter)) {
    presenter_->setView(this);
}

void ActionListViewController::viewDidLoad() {
    EditableListViewController::viewDidLoad();
    // A list that scrolled by itself would compete with the page around it for the same drags.
    collectionView().setScrollEnabled(false);
}

void ActionListViewController::didMoveToParent(ui::ViewController* parent) {
    EditableListViewController::didMoveToParent(parent);
    auto* split = splitViewController();
    // Having no split view counts as collapsed. This sets the starting value, and didExpand and
    // didCollapse follow later changes.
    presenter_->setCollapsed(!split || split->isCollapsed());
}

double ActionListViewController::heightForRow(ui::CollectionView& list, ui::IndexPath path) {
    return shelfDataSource().sizeForItem(path, *this, list).height;
}

double ActionListViewController::heightForHeader(ui::CollectionView& list, int section) {
    return shelfDataSource().referenceSizeForHeader(section, *this, list).height;
}

// Editing.

ui::CellEditingStyle ActionListViewController::editingStyle(ui::CollectionView&, ui::IndexPath path) {
    return shelfDataSource().editingStyle(path);
}

bool ActionListViewController::shouldIndentWhileEditing(ui::CollectionView& list, ui::IndexPath path) {
    return shelfDataSource().shouldIndentWhileEditing(path, list);
}

void ActionListViewController::commitEditing(ui::CollectionView& list, ui::CellEditingStyle style, ui::IndexPath path) {
    // Styles other than removal change nothing.
    if (style != ui::CellEditingStyle::remove) return;
    // The item leaves the data before its row leaves the list, so that the list finds the new
    // number of items when it updates.
    shelfDataSource().deleteItem(path);
    list.deleteItems({path});
}

}  // namespace quellan
