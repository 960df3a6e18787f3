/*
 * Declares the results page as the view of its presenter, the prefetch source of its list and the
 * provider of its video coordinator. The presenter calls the overrides from showLoading() to
 * searchCompleted(), while the platform calls those for appearance and layout. Both groups work on
 * the same list and the same two layouts. The owner can set a delegate to learn when a search is
 * complete.
 */
#pragma once

#include "kit/presenters/SearchResultsPresenter.h"
#include "quellan/shelves/PageAppearance.h"
#include "quellan/shelves/StoreCollectionViewController.h"
#include "quellan/video/VideoPlaybackCoordinator.h"

namespace ui {
class ActivityIndicator;
}

namespace quellan {

class NoSearchResultsView;
class SearchCollectionViewLayout;
class SearchResultsCollectionViewDelegate;

class SearchResultsViewControllerDelegate {
public:
    virtual ~SearchResultsViewControllerDelegate() = default;

    virtual void enableFacets() = 0;  // called when a search is complete: its results can be filtered
};

// The store's search results: apps, advertisements, stories and in-app purchases, in one column or two.
class SearchResultsViewController : public StoreCollectionViewController,
                                    public virtual ui::PrefetchDataSource,
                                    public virtual SearchResultsPresenterView,
                                    public virtual VideoPlaybackCoordinatorProvider {
public:
    SearchResultsViewController(Ref<SearchResultsPresenter> presenter, Ref<StoreDataProviderProtocol> store,
                                Ref<ArtworkLoader> artworkLoader);
    // Defined in the .cpp file, where the types that are only declared above are complete and
    // their references can be released.
    ~SearchResultsViewController() override;

    const Ref<SearchResultsPresenter>& presenter() const { return presenter_; }
    void setSearchResultsDelegate(Weak<SearchResultsViewControllerDelegate> delegate) {
        // Held weakly, so the page doesn't keep its delegate alive. A delegate that is unset or
        // gone is skipped.
        searchResultsDelegate_ = std::move(delegate);
    }

    Ref<VideoPlaybackCoordinator> videoPlaybackCoordinator() const override { return videoPlaybackCoordinator_; }

    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void viewDidAppear(bool animated) override;
    void viewDidDisappear(bool animated) override;
    void viewWillLayoutSubviews() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    void viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) override;

    void showLoading() override;
    void hideLoading() override;
    void showUpdateError(const Ref<ui::Error>& error) override;
    void reloadData() override;
    void showNoResults(const std::string& term) override;
    void showResults(const std::vector<ui::IndexPath>& paths) override;
    void showNextPageError(const Ref<ui::Error>& error) override;
    void searchCompleted() override;
    // The coordinator keeps the only copy of this setting, so the presenter and the videos can't
    // disagree about it.
    bool isAutoPlayEnabled() const override { return videoPlaybackCoordinator_->isAutoPlayEnabled(); }
    void setAutoPlayEnabled(bool isEnabled) override { videoPlaybackCoordinator_->setAutoPlayEnabled(isEnabled); }

    void prefetchItems(ui::CollectionView& list, const std::vector<ui::IndexPath>& paths) override;

private:
    void updateLayout(const PageTraitEnvironment& page);
    void setNoResultsView(Ref<NoSearchResultsView> view);

    // The order of these members matters: appearance_ and the delegate are built from presenter_
    // and videoPlaybackCoordinator_, which must be initialized before them.
    const Ref<SearchResultsPresenter> presenter_;
    const Ref<VideoPlaybackCoordinator> videoPlaybackCoordinator_;
    PageAppearance appearance_;
    const Ref<SearchResultsCollectionViewDelegate> searchResultsCollectionViewDelegate_;
    // Both live as long as the page, so a change of width swaps them instead of building a new
    // one.
    const Ref<SearchCollectionViewLayout> tableFlowLayout_, gridFlowLayout_;
    const Ref<ui::ActivityIndicator> activityIndicator_;
    // Null except after a search without results; showLoading() clears it.
    Ref<NoSearchResultsView> noResultsView_;
    Weak<SearchResultsViewControllerDelegate> searchResultsDelegate_;
};

}  // namespace quellan
