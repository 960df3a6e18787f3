/*
 * Ties a podcast's presenter, its table and an optional store page together. The table's callbacks
 * read sections and rows from presenter_, the presenter's callbacks reload the table or delete
 * from it, and the store page reports its height to footer_. No rows are copied here, so the
 * presenter's data has to be up to date before the table is told of a change.
 */
#pragma once

#include <optional>

#include "kit/presenters/PodcastDetailPresenter.h"
#include "quellan/podcast/EpisodeRowDisplay.h"
#include "quellan/podcast/LibraryItemPage.h"
#include "quellan/podcast/RowEditing.h"
#include "quellan/podcast/StoreFooter.h"
#include "quellan/views/PresenterPage.h"

namespace quellan {

// A podcast of the library: header, next episode, episodes and actions, with the podcast's store page below.
class PodcastDetailViewController : public LibraryItemPage<PresenterPage<ui::TableViewController>>,
                                    public virtual PodcastDetailPresenterView,
                                    public virtual CompositeViewControllerDelegate {
public:
    // footerPresenter: null if the store does not have the podcast.
    PodcastDetailViewController(Ref<PodcastDetailPresenter> presenter, const Ref<BasePagePresenter>& footerPresenter,
                                const Ref<ArtworkLoader>& loader);

    void viewDidLoad() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

    void reloadData() override;
    void reloadSections(const IndexSet& sections) override;
    void deleteItem(ui::IndexPath path, bool isAnimated) override;
    Sender senderAt(ui::IndexPath path) override { return tableView().cellForItem(path); }
    void hideRefreshingIndicator() override;

    // Called by the store's page, which is optional: its errors are not shown.
    void setChildHeight(double height, ui::ViewController&) override { footer_->setHeight(height, *this); }
    void showChildLoading(ui::ViewController&) override {}
    void hideChildLoading(ui::ViewController&) override {}
    void showChildUpdateError(const Ref<ui::Error>&, ui::ViewController&) override {}

    int numberOfSections(ui::CollectionView&) override { return presenter_->sectionCount(); }
    // Asked for live, so after a deletion the presenter must already return the lower number when
    // the table is updated.
    int numberOfItems(ui::CollectionView&, int section) override { return presenter_->numberOfRows(section); }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& table, ui::IndexPath path) override;
    double heightForRow(ui::CollectionView& table, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& table, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didEndDisplayingCell(ui::CollectionView& table, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    // Concerns the footers of sections, which hold the spinner; the store's page is in footer_
    // instead.
    double heightForFooter(ui::CollectionView&, int) override;
    Ref<ui::ReusableView> viewForSupplementary(ui::CollectionView& table, ui::ElementKind kind,
                                               ui::IndexPath path) override;
    void willDisplaySupplementary(ui::CollectionView&, ui::ReusableView& view, ui::ElementKind, ui::IndexPath) override;
    bool shouldHighlightItem(ui::CollectionView& table, ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& table, ui::IndexPath path) override;
    std::optional<std::vector<ui::SwipeAction>> trailingSwipeActions(ui::TableView& table, ui::IndexPath path) override;
    // Tells rowEditing_ that a row is swiped open, until didEndEditingRow() takes it back.
    // Deletions pass through the same object, so both calls are needed to keep its state right.
    void willBeginEditingRow(ui::TableView&, ui::IndexPath) override { rowEditing_.setRowOpen(true); }
    void didEndEditingRow(ui::TableView&, std::optional<ui::IndexPath>) override { rowEditing_.setRowOpen(false); }
    void didScroll(ui::ScrollView& table) override;

private:
    using Section = PodcastDetailPresenter::Section;

    // Row heights are computed from the table's size, so they are outdated once it changes.
    void pageSizeDidChange() override { reloadData(); }
    // This method and the next two cast the cell without a check. They rely on cellForItem()
    // having picked the class for the same kind of section, so call them only from the matching
    // case.
    void showHeader(ui::CollectionViewCell& cell, const Ref<LibraryShowLockup>& podcast);
    void showQuickPlay(ui::CollectionViewCell& cell, const Ref<LibraryEpisodeLockup>& episode);
    void showTitle(ui::CollectionViewCell& cell, int section);

    // Declared before rowEditing_, which is initialized from it.
    const Ref<PodcastDetailPresenter> presenter_;
    // Empty if the constructor received no footerPresenter. setChildHeight() uses it unchecked,
    // because its caller is the page inside; any other use has to check first.
    std::optional<StoreFooter> footer_;
    EpisodeRowDisplay rows_;
    RowEditing rowEditing_;
};

}  // namespace quellan
