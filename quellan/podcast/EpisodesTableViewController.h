/*
 * Declares the list that stands between a table and EpisodesPresenter. Section counts and
 * deselections go straight from the table to presenter_, while changes travel the other way,
 * through the overrides that reload, insert, delete or deselect rows. Since the section count is
 * read live from the presenter, its data and the table must change in step; performUpdates
 * receives the change of data as a callback for this. The base LibraryItemPage adds the handling
 * of an item that no longer exists.
 */
#pragma once

#include "kit/presenters/EpisodesPresenter.h"
#include "platform/controllers/TableViewController.h"
#include "quellan/podcast/EpisodeRowDisplay.h"
#include "quellan/podcast/LibraryItemPage.h"
#include "quellan/views/PresenterPage.h"

namespace quellan {

class EmptyListMessage;

// A list of the library's episodes. The user deletes one by a swipe, or several while editing the list.
class EpisodesTableViewController : public LibraryItemPage<PresenterPage<ui::TableViewController>>,
                                    public virtual EpisodesPresenterView {
public:
    // `presenter` must not be null: numberOfSections and didDeselectItem use it without a check,
    // and the member is const, so it stays the same for the life of the page.
    EpisodesTableViewController(Ref<EpisodesPresenter> presenter, Ref<ArtworkLoader> artworkLoader);

    void viewDidLoad() override;
    void viewDidLayoutSubviews() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    void setEditing(bool isEditing, bool isAnimated = false) override;

    // LibraryItemPage's version turns a not-found error into the page for a deleted item. An
    // override keeps that behaviour only if it passes such errors on to the base.
    void showUpdateError(const Ref<ui::Error>& error) override;
    // Has no effect here, and neither does reloadShelves, so a change that is announced only
    // through these two calls leaves the table as it is.
    void prepareToDisplay(const ShelfContentTypeSet&) override {}
    void reloadData() override;
    void reloadItem(ui::IndexPath path) override;
    void reloadShelves(const IndexSet&) override {}
    // Drops the shelf's index: an error of one shelf is shown as an error of the whole list.
    void showShelfError(const Ref<ui::Error>& error, int) override { showUpdateError(error); }
    void hideRefreshingIndicator() override;
    // `completion` may be left out and is then an empty std::function, which throws when called,
    // so it needs a check first.
    void performUpdates(const CollectionPresenterViewUpdates& updates, std::function<void()> applyData,
                        std::function<void()> completion = nullptr) override;
    void insertSections(const IndexSet& sections, bool isAnimated) override;
    void deleteSections(const IndexSet& sections, bool isAnimated) override;
    void deleteItem(ui::IndexPath path, bool isAnimated) override;
    void deselectItems(const std::vector<ui::IndexPath>& paths, bool isAnimated) override;
    Sender senderAt(ui::IndexPath path) override;

    int numberOfSections(ui::CollectionView&) override { return presenter_->sectionCount(); }
    int numberOfItems(ui::CollectionView&, int section) override;
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    double heightForRow(ui::CollectionView& list, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didEndDisplayingCell(ui::CollectionView&, ui::CollectionViewCell& cell, ui::IndexPath) override;

    double heightForHeader(ui::CollectionView&, int section) override;
    Ref<ui::ReusableView> viewForHeader(ui::TableView& table, int section) override;
    void willDisplaySupplementary(ui::CollectionView&, ui::ReusableView& view, ui::ElementKind,
                                  ui::IndexPath path) override;

    bool shouldHighlightItem(ui::CollectionView&, ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;
    void didDeselectItem(ui::CollectionView&, ui::IndexPath path) override { presenter_->didDeselectItem(path); }

    bool canEditRow(ui::TableView&, ui::IndexPath path) override;
    bool shouldIndentWhileEditing(ui::CollectionView&, ui::IndexPath) override { return false; }
    std::optional<std::vector<ui::SwipeAction>> trailingSwipeActions(ui::TableView&, ui::IndexPath path) override;
    void willBeginEditingRow(ui::TableView&, ui::IndexPath) override;
    void didEndEditingRow(ui::TableView&, std::optional<ui::IndexPath>) override;

private:
    // A new size reloads the whole table, so that rows are measured again. This goes through
    // reloadData and so falls under the postponement described at swipedRow_.
    void pageSizeDidChange() override { reloadData(); }
    void estimateHeights();
    void updateMessage();

    const Ref<EpisodesPresenter> presenter_;
    EpisodeRowDisplay rowDisplay_;
    const Ref<EmptyListMessage> noEpisodes_;
    ui::Subscription swipedRow_;  // postpones reloads while a row is swiped open; presenter_ is not editing then
};

}  // namespace quellan
