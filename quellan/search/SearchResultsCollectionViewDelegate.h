#pragma once

#include "kit/artwork/ArtworkIconFetcher.h"
#include "kit/artwork/ArtworkLoader.h"
#include "kit/presenters/SearchResultsPresenter.h"
#include "quellan/search/SearchCollectionViewLayout.h"
#include "quellan/shelves/InfiniteScrollCoordinator.h"
#include "quellan/theme/PageTraitEnvironment.h"
#include "quellan/video/VideoPlaybackCoordinator.h"

namespace ui {
class TransitionCoordinator;
}

namespace quellan {

// Measures and fills the store's results: one below the other on narrow pages, else in two columns. Near the end of the
// list it has the presenter load more.
class SearchResultsCollectionViewDelegate : public ui::Object,
                                            public virtual ui::FlowLayoutDelegate,
                                            public virtual CollectionViewDelegateSearchLayout {
public:
    SearchResultsCollectionViewDelegate(Ref<SearchResultsPresenter> presenter, Ref<StoreDataProviderProtocol> store,
                                        Ref<ArtworkLoader> artworkLoader,
                                        const Ref<VideoPlaybackCoordinator>& videoPlaybackCoordinator);

    // What the results are measured by. On a change of size the list follows together with its page.
    void update(Ref<const PageTraitEnvironment> pageTraits, ui::CollectionView* list);
    void update(Ref<const PageTraitEnvironment> pageTraits, ui::TransitionCoordinator& coordinator,
                ui::CollectionView* list);

    void prefetchArtwork(const std::vector<ui::IndexPath>& paths, ui::CollectionView& list);

    std::optional<ui::EdgeInsets> insetForSection(ui::CollectionView& list, ui::FlowLayout&, int) override;
    std::optional<ui::Size> sizeForItem(ui::CollectionView& list, ui::FlowLayout&, ui::IndexPath path) override;
    SearchBackgroundStyle backgroundStyle(ui::IndexPath path) override;

    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didEndDisplayingCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

    void didScroll(ui::ScrollView& view) override { scrollViewDelegateCoordinator_->didScroll(view); }
    void willBeginDecelerating(ui::ScrollView& view) override {
        scrollViewDelegateCoordinator_->willBeginDecelerating(view);
    }
    void didEndDecelerating(ui::ScrollView& view) override { scrollViewDelegateCoordinator_->didEndDecelerating(view); }

private:
    bool isCompact() const;
    bool fillsRow(const SearchResult::Ad& ad, ui::IndexPath path) const;
    std::function<void()> adActionHandler(ui::IndexPath path);

    const Ref<SearchResultsPresenter> presenter_;
    const Ref<ArtworkLoader> artworkLoader_;
    const Ref<ArtworkIconFetcher> artworkIconFetcher_;
    const Ref<InfiniteScrollCoordinator> infiniteScrollCoordinator_;
    const Ref<ScrollViewDelegateCoordinator> scrollViewDelegateCoordinator_ = make<ScrollViewDelegateCoordinator>();
    Ref<const PageTraitEnvironment> pageTraits_;
};

}  // namespace quellan
