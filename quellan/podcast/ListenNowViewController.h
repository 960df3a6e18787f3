/*
 * Joins two parts that load independently, the user's episodes and the store's page, into one
 * scrolling table. Each part reports loading, success or failure through callbacks of its own,
 * which record it in that part's ContentLoading; a single shield covers the whole page. Rows are
 * read from tablePresenter_, while the height of the store's page and the scrolling of the table
 * go to footer_.
 */
#pragma once

#include "kit/presenters/ListenNowEpisodesPagePresenter.h"
#include "kit/presenters/ListenNowEpisodesTablePresenter.h"
#include "quellan/podcast/EpisodeRowDisplay.h"
#include "quellan/podcast/PageShield.h"
#include "quellan/podcast/RowEditing.h"
#include "quellan/podcast/StoreFooter.h"
#include "quellan/views/PresenterPage.h"

namespace quellan {

class EmptyListMessage;

// Inherits all constructors and adds nothing, so it differs from PageViewController in its type
// alone.
class ListenNowFooterPageViewController : public PageViewController {
public:
    using PageViewController::PageViewController;
};

// Suggests what to listen to next. In compact windows, the user's episodes are rows above the store's page. In wide
// ones, the store's page includes the episodes.
class ListenNowViewController : public PresenterPage<ui::TableViewController>,
                                public virtual ListenNowEpisodesTableView,
                                public virtual CompositeViewControllerDelegate {
public:
    ListenNowViewController(Ref<ListenNowEpisodesPagePresenter> pagePresenter,
                            Ref<ListenNowEpisodesTablePresenter> tablePresenter, const Ref<ArtworkLoader>& loader);

    void viewDidLoad() override;
    void viewDidLayoutSubviews() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

    // Called by the presenter of the episodes.
    void showLoading() override { set(loadingOfEpisodes_, {.isUnderWay = true}); }
    // A default ContentLoading has neither the flag nor an error, so this also drops the error of
    // an earlier attempt.
    void hideLoading() override { set(loadingOfEpisodes_, {}); }
    void showUpdateError(const Ref<ui::Error>& error) override { set(loadingOfEpisodes_, {.error = error}); }
    void hideRefreshingIndicator() override;
    void reloadTable() override;
    void deleteTableItem(int row) override;
    void performUpdates(const CollectionPresenterViewUpdates& updates, std::function<void()> applyData,
                        std::function<void()> completion = nullptr) override;

    // Called by the store's page.
    void setChildHeight(double height, ui::ViewController&) override {
        footer_.setHeight(height, *this);
        updateShield();  // the last episode may have been removed
    }
    void showChildLoading(ui::ViewController&) override { set(loadingOfStorePage_, {.isUnderWay = true}); }
    void hideChildLoading(ui::ViewController&) override { set(loadingOfStorePage_, {}); }
    // Kept apart from the episodes' error, so that a later hideLoading() for the episodes does not
    // clear this failure.
    void showChildUpdateError(const Ref<ui::Error>& error, ui::ViewController&) override {
        set(loadingOfStorePage_, {.error = error});
    }

    // Without sections the table asks for no rows, so numberOfItems() needs no check of the width.
    // With 5 episodes, a compact window has one section of 5 rows and a wide one has none.
    int numberOfSections(ui::CollectionView&) override { return isCompact() ? 1 : 0; }
    // Asks the presenter each time instead of keeping a count, so the presenter's data and the
    // table's rows have to change together.
    int numberOfItems(ui::CollectionView&, int) override { return tablePresenter_->numberOfEpisodes(); }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& table, ui::IndexPath path) override;
    double heightForRow(ui::CollectionView& table, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& table, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didEndDisplayingCell(ui::CollectionView& table, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& table, ui::IndexPath path) override;
    std::optional<std::vector<ui::SwipeAction>> trailingSwipeActions(ui::TableView& table, ui::IndexPath path) override;
    // Paired with didEndEditingRow(): without the second call, rowEditing_ would go on treating
    // the row as open.
    void willBeginEditingRow(ui::TableView&, ui::IndexPath) override { rowEditing_.setRowOpen(true); }
    void didEndEditingRow(ui::TableView&, std::optional<ui::IndexPath>) override { rowEditing_.setRowOpen(false); }
    void didScroll(ui::ScrollView& table) override { footer_.tableDidScroll(table); }

private:
    bool isCompact() const;
    void configureForWidth();
    void refresh();
    void loadAgain();
    const ContentLoading& loadingInFront() const;
    void set(ContentLoading& part, ContentLoading loading);
    void updateShield();

    const Ref<ListenNowEpisodesPagePresenter> pagePresenter_;
    const Ref<ListenNowEpisodesTablePresenter> tablePresenter_;
    // Members are initialized in the order of declaration, so the presenters above are ready for
    // the initializers of the members from here on.
    StoreFooter footer_;
    EpisodeRowDisplay rows_;
    RowEditing rowEditing_;
    // One state per part, because either may finish first and must not hide that the other is
    // still loading or has failed. Both start as loaded.
    ContentLoading loadingOfEpisodes_, loadingOfStorePage_;
    const Ref<EmptyListMessage> noEpisodes_;
};

}  // namespace quellan
