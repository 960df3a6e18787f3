/*
 * Shows the library's shows with buttons for editing and sorting, whose titles and presence come
 * from the presenter. Reloads and changes of the editing mode end in updateBarButtonItems(), so
 * the bar follows the presenter's state. Sorting can be started from the bar or from a row of the
 * list, and both perform the same action.
 */
#include "quellan/podcast/ShowsViewController.h"

#include "quellan/flow/DoneItem.h"
#include "quellan/views/PullToRefresh.h"

namespace quellan {

// The initializers of the buttons use the member presenter_, since the parameter is already moved
// from.
ShowsViewController::ShowsViewController(Ref<ShowsPresenter> presenter, Ref<ArtworkLoader> artworkLoader)
    : EditableListViewController(make<CollectionViewTableFlowLayout>(), presenter, std::move(artworkLoader)),
      presenter_(std::move(presenter)),
      editButton_(
          make<ui::BarButtonItem>(presenter_->editButtonTitle(),
                                  [this](ui::BarButtonItem&) { presenter_->setEditing(!presenter_->isEditing()); })),
      sortButton_(make<ui::BarButtonItem>(presenter_->sortButtonTitle(), [this](ui::BarButtonItem& button) {
          // The button is passed along as the sender of the action.
          perform(presenter_->sortAction(), Ref<ui::Object>(button));
      })) {
    setEmptyListMessage("NO_SHOWS");
    presenter_->setView(this);
}

void ShowsViewController::viewDidLoad() {
    EditableListViewController::viewDidLoad();
    collectionView().setAlwaysBounceVertical(true);
    addPullToRefresh(collectionView(), this, [this] { presenter_->refresh(); });
    updateBarButtonItems();
}

void ShowsViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    // Must come before the base class reloads the list, or the reload would still use the
    // presenter's old width class.
    presenter_->setCompact(traitCollection().horizontalSizeClass == ui::SizeClass::compact);
    EditableListViewController::traitCollectionDidChange(previous);  // also reloads the list
}

void ShowsViewController::reloadData() {
    EditableListViewController::reloadData();
    updateBarButtonItems();
}

void ShowsViewController::setListEditing(bool isEditing) {
    EditableListViewController::setListEditing(isEditing);
    updateBarButtonItems();
    // The Done item makes way while the list is being edited.
    setDoneItemHidden(*this, isEditing);
}

void ShowsViewController::updateBarButtonItems() {
    editButton_->setTitle(presenter_->editButtonTitle());
    // The list is built anew each time, so a sort button that is no longer wanted disappears.
    std::vector<Ref<ui::BarButtonItem>> items{editButton_};
    if (presenter_->showsSortButton()) items.push_back(sortButton_);
    setRightItems(*this, std::move(items));
}

void ShowsViewController::hideRefreshingIndicator() { endRefreshing(collectionViewIfLoaded()); }

// The row "Sort" opens the sheet that a button opens in wide windows.
void ShowsViewController::didSelectItem(ui::CollectionView& list, ui::IndexPath path) {
    if (path.section != ShowsPresenter::sort) return EditableListViewController::didSelectItem(list, path);
    perform(presenter_->sortAction(), list.cellForItem(path));
    // The row only starts an action, so it doesn't stay selected.
    list.deselectItem(path, true);
}

}  // namespace quellan
