/*
 * Sizes, fills and prefetches the cells of the search results, which appear in one column at
 * compact width and in two otherwise. Each callback looks up the result at the index path and
 * branches on its kind. An advertisement needs the most care: fillsRow() decides both its size and
 * its appearance, so the two have to agree. Artwork and video are set up when a cell appears and
 * released when it leaves the screen.
 */
#include "quellan/search/SearchResultsCollectionViewDelegate.h"

#include "platform/base/Cases.h"
#include "quellan/lockups/ContentResultScreenshots.h"
#include "quellan/search/ContentSearchResultCollectionViewCell.h"
#include "quellan/search/EditorialSearchResultCollectionViewCell.h"
#include "quellan/search/InAppPurchaseSearchResultCollectionViewCell.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

// Scroll events are shared by two coordinators, one that works with the presenter for infinite
// scrolling and one for video playback.
SearchResultsCollectionViewDelegate::SearchResultsCollectionViewDelegate(
    Ref<SearchResultsPresenter> presenter, Ref<StoreDataProviderProtocol> store, Ref<ArtworkLoader> artworkLoader,
    const Ref<VideoPlaybackCoordinator>& videoPlaybackCoordinator)
    : presenter_(std::move(presenter)),
      artworkLoader_(std::move(artworkLoader)),
      artworkIconFetcher_(make<ArtworkIconFetcher>(std::move(store))),
      infiniteScrollCoordinator_(make<InfiniteScrollCoordinator>(presenter_)) {
    scrollViewDelegateCoordinator_->addScrollCoordinator(infiniteScrollCoordinator_);
    scrollViewDelegateCoordinator_->addScrollCoordinator(videoPlaybackCoordinator);
}

bool SearchResultsCollectionViewDelegate::isCompact() const {
    return pageTraits().traitCollection().horizontalSizeClass == ui::SizeClass::compact;
}

// Sizes.

// In two columns, an advertisement at the top fills the row if it has no screenshots.
bool SearchResultsCollectionViewDelegate::fillsRow(const SearchResult::Ad& ad, ui::IndexPath path) const {
    // At compact width the answer is true for each advertisement, with or without screenshots. In
    // two columns, one at item 3 gets a single column even if it has no screenshots.
    return isCompact() || (path.item == 0 && screenshotsOf(*ad.lockup).empty());
}

std::optional<ui::EdgeInsets> SearchResultsCollectionViewDelegate::insetForSection(ui::CollectionView& list,
                                                                                   ui::FlowLayout&, int) {
    // The side insets have to be the same margins that sizeForItem() subtracts, or two columns
    // would no longer fit in a row.
    ui::EdgeInsets insets = pageTraits().pageMarginInsets();
    ui::TraitCollection traits = list.traitCollection();
    bool isRegular = traits.horizontalSizeClass == ui::SizeClass::regular;
    insets.top = (isRegular ? Dimension::bodySpace32 : Dimension::bodySpace16).value(traits);
    return insets;
}

std::optional<ui::Size> SearchResultsCollectionViewDelegate::sizeForItem(ui::CollectionView& list,
                                                                         ui::FlowLayout& layout, ui::IndexPath path) {
    ui::EdgeInsets margins = pageTraits().pageMarginInsets();
    ui::TraitCollection traits = pageTraits().traitCollection();
    double row = list.bounds().width - margins.left - margins.right;
    // With a list 800 wide, margins of 20 and a spacing of 20, the row is 760 and each column (760
    // - 20) / 2 = 370.
    double width = isCompact() ? row : (row - layout.minimumInteritemSpacing()) / 2;
    using Content = ContentSearchResultCollectionViewCell;
    // The visitor has no general case, so a new kind of result does not compile until it has a
    // size here.
    return std::visit(ui::Cases{
                          [&](const SearchResult::Content&) { return Content::itemSize({}, true, width, traits); },
                          [&](const SearchResult::Ad& ad) {
                              // Passes the same arguments as for plain content, so an
                              // advertisement is exactly as large as a result beside it.
                              if (!fillsRow(ad, path)) return Content::itemSize({}, true, width, traits);
                              // Reached only by a top advertisement without screenshots in two
                              // columns. It spans the row and needs just the height of the lockup.
                              if (!isCompact()) return ui::Size{row, Content::lockupHeight(traits)};
                              // In one column the height may depend on the advertisement's own
                              // description and on whether it has screenshots.
                              return Content::itemSize(ad.descriptionText, !screenshotsOf(*ad.lockup).empty(), width,
                                                       traits);
                          },
                          [&](const SearchResult::Editorial&) {
                              return EditorialSearchResultCollectionViewCell::size(width, traits);
                          },
                          [&](const SearchResult::InAppPurchase& purchase) {
                              return InAppPurchaseSearchResultCollectionViewCell::size(*purchase.lockup, width, traits);
                          },
                      },
                      presenter_->result(path)->value);
}

SearchBackgroundStyle SearchResultsCollectionViewDelegate::backgroundStyle(ui::IndexPath path) {
    bool isAd = std::holds_alternative<SearchResult::Ad>(presenter_->result(path)->value);
    return isAd ? SearchBackgroundStyle::pimlo : SearchBackgroundStyle::none;
}

// Cells.

void SearchResultsCollectionViewDelegate::willDisplayCell(ui::CollectionView&, ui::CollectionViewCell& cell,
                                                          ui::IndexPath path) {
    // A cast gives null if the cell has another class. Each case below checks its pointer, so a
    // cell that does not fit the result is left as it is.
    auto* content = dynamic_cast<ContentSearchResultCollectionViewCell*>(&cell);
    auto* editorial = dynamic_cast<EditorialSearchResultCollectionViewCell*>(&cell);
    auto* purchase = dynamic_cast<InAppPurchaseSearchResultCollectionViewCell*>(&cell);
    std::visit(ui::Cases{
                   [&](const SearchResult::Content& result) {
                       if (!content) return;
                       content->apply(*result.lockup, pageTraits());
                       content->fetchArtwork(*result.lockup, *artworkLoader_);
                   },
                   [&](const SearchResult::Ad& result) {
                       if (!content) return;
                       // Passes the same fillsRow() answer that sizeForItem() used, so the content
                       // is arranged for the size the cell was given.
                       content->apply(result, fillsRow(result, path), adActionHandler(path), pageTraits());
                       content->fetchArtwork(*result.lockup, *artworkLoader_);
                   },
                   [&](const SearchResult::Editorial& result) {
                       if (editorial) editorial->apply(*result.item, *artworkIconFetcher_, artworkLoader_);
                   },
                   [&](const SearchResult::InAppPurchase& result) {
                       if (purchase) purchase->apply(*result.lockup, *artworkLoader_);
                   },
               },
               presenter_->result(path)->value);
    // Done for each kind of cell, after it has been filled. didEndDisplayingCell() undoes it.
    registerVideo(Ref<ui::View>(cell));
}

void SearchResultsCollectionViewDelegate::didEndDisplayingCell(ui::CollectionView&, ui::CollectionViewCell& cell,
                                                               ui::IndexPath) {
    // Goes by the cell and not by the result at the path, as the results may have changed by the
    // time the cell leaves the screen.
    if (auto* content = dynamic_cast<ContentSearchResultCollectionViewCell*>(&cell))
        content->forgetArtwork(*artworkLoader_);
    unregisterVideo(Ref<ui::View>(cell));
}

std::function<void()> SearchResultsCollectionViewDelegate::adActionHandler(ui::IndexPath path) {
    // The cell receives this handler, so it holds the presenter weakly: a remaining cell does not
    // keep the presenter alive, and a tap after its end does nothing.
    return [presenter = Weak<SearchResultsPresenter>(presenter_), path] {
        if (auto self = presenter.lock()) self->performAdAction(path);
    };
}

void SearchResultsCollectionViewDelegate::didSelectItem(ui::CollectionView&, ui::IndexPath path) {
    presenter_->didSelectResult(path);
}

// Prefetches artwork in the sizes in which the cells will show it.
void SearchResultsCollectionViewDelegate::prefetchArtwork(const std::vector<ui::IndexPath>& paths,
                                                          ui::CollectionView& list) {
    // Collects the requests of all paths, so that the loader gets them in a single call.
    std::vector<ArtworkLoaderConfig> configs;
    auto add = [&](const std::vector<ArtworkLoaderConfig>& further) {
        configs.insert(configs.end(), further.begin(), further.end());
    };
    ui::TraitCollection traits = pageTraits().traitCollection();
    for (ui::IndexPath path : paths) {
        auto item = list.collectionViewLayout()->layoutAttributesForItem(path);
        // Without layout attributes the size of the cell is unknown, and so is the size of its
        // artwork.
        if (!item) continue;
        // Taken from the layout, so it already reflects columns and advertisements that fill the
        // row.
        ui::Size size = item->frame.size();
        std::visit(
            ui::Cases{
                [&](const SearchResult::Editorial& result) {
                    // Skips editorial results that have no single artwork to load or that show a
                    // grid. The return leaves only this case; the loop goes on with the next path.
                    if (!result.item->artwork || result.item->grid) return;
                    // Uses the crop that comes with the artwork, and fills the area if there is
                    // none.
                    add({result.item->artwork->config(
                        EditorialSearchResultCollectionViewCell::contentSize(size.width),
                        result.item->artwork->crop.value_or(ui::ContentMode::aspectFill))});
                },
                [&](const SearchResult::InAppPurchase& result) {
                    add(InAppPurchaseTiledView::artworkFetchConfigs(
                        *result.lockup, InAppPurchaseSearchResultCollectionViewCell::iconSize(size.width, traits)));
                },
                [&](const auto& result) {
                    // The general case takes content and advertisements, which both have a lockup.
                    // A new kind of result with a lockup would also be handled here without
                    // notice.
                    add(ContentSearchResultCollectionViewCell::artworkConfigs(*result.lockup, size.width, traits));
                },
            },
            presenter_->result(path)->value);
    }
    artworkLoader_->prefetchArtwork(configs);
}

}  // namespace quellan
