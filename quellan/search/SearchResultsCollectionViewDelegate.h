/*
 * Acts as the results list's delegate for layout, display, selection, artwork prefetching and
 * scrolling. Sizes, insets and background styles are answered by section or index path, and cells
 * and selections arrive by index path too. Scrolling takes another road: its callbacks go straight
 * to one coordinator that this object makes for itself.
 */
#pragma once

#include "kit/artwork/ArtworkIconFetcher.h"
#include "kit/artwork/ArtworkLoader.h"
#include "kit/presenters/SearchResultsPresenter.h"
#include "quellan/search/SearchCollectionViewLayout.h"
#include "quellan/search/SearchListDelegate.h"
#include "quellan/shelves/InfiniteScrollCoordinator.h"
#include "quellan/video/VideoPlaybackCoordinator.h"

namespace quellan {

// Measures and fills the cells of the store's results, in one column in compact widths, else in two. Loads more results
// when the user scrolls near the end of the list.
class SearchResultsCollectionViewDelegate : public SearchListDelegate,
                                            public virtual CollectionViewDelegateSearchLayout {
public:
    SearchResultsCollectionViewDelegate(Ref<SearchResultsPresenter> presenter, Ref<StoreDataProviderProtocol> store,
                                        Ref<ArtworkLoader> artworkLoader,
                                        const Ref<VideoPlaybackCoordinator>& videoPlaybackCoordinator);

    void prefetchArtwork(const std::vector<ui::IndexPath>& paths, ui::CollectionView& list);

    std::optional<ui::EdgeInsets> insetForSection(ui::CollectionView& list, ui::FlowLayout&, int) override;
    std::optional<ui::Size> sizeForItem(ui::CollectionView& list, ui::FlowLayout&, ui::IndexPath path) override;
    SearchBackgroundStyle backgroundStyle(ui::IndexPath path) override;

    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didEndDisplayingCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

    // This and the two callbacks below do nothing but forward, so an override that doesn't forward
    // would cut the coordinator off from scrolling.
    void didScroll(ui::ScrollView& view) override { scrollViewDelegateCoordinator_->didScroll(view); }
    void willBeginDecelerating(ui::ScrollView& view) override {
        scrollViewDelegateCoordinator_->willBeginDecelerating(view);
    }
    void didEndDecelerating(ui::ScrollView& view) override { scrollViewDelegateCoordinator_->didEndDecelerating(view); }

private:
    bool isCompact() const;
    bool fillsRow(const SearchResult::Ad& ad, ui::IndexPath path) const;
    // The returned function takes no arguments, so the path is fixed when the handler is made. It
    // names a position, which can stand for another result once the list changes.
    std::function<void()> adActionHandler(ui::IndexPath path);

    const Ref<SearchResultsPresenter> presenter_;
    const Ref<ArtworkLoader> artworkLoader_;
    const Ref<ArtworkIconFetcher> artworkIconFetcher_;
    const Ref<InfiniteScrollCoordinator> infiniteScrollCoordinator_;
    // Made after the members above it, since members are initialized in order of declaration.
    // Their initializers must not use it.
    const Ref<ScrollViewDelegateCoordinator> scrollViewDelegateCoordinator_ = make<ScrollViewDelegateCoordinator>();
};

}  // namespace quellan
