#pragma once

#include <map>

#include "quellan/product/GalleryPictures.h"
#include "quellan/product/ScreenshotCollectionViewCell.h"
#include "quellan/product/ScreenshotFetcher.h"
#include "quellan/product/ScreenshotGalleryCollectionViewFlowLayout.h"
#include "quellan/shelves/StoreCollectionViewController.h"

namespace quellan {

// A screenshot nearly as large as the screen, below the bar and with its neighbours in sight.
class ScreenshotGalleryCollectionViewCell : public ScreenshotCollectionViewCell {
public:
    static const ui::CellClass cellClass;

    static constexpr double topMargin = 71;
    static constexpr double bottomMargin(bool isRegularPad) { return isRegularPad ? 52 : 30; }
    static constexpr double minimumLineSpacing(bool isRegularPad) { return isRegularPad ? 30 : 15; }

    static ui::Size itemSize(const Artwork& screenshot, AppPlatform platform, bool isRegularPad, ui::Size fitting);
    static ui::EdgeInsets sectionInsets(const Artwork& screenshot, AppPlatform platform, bool isRegularPad,
                                        ui::Size fitting);  // that bring it to the middle
};

// An app's screenshots on the whole screen, one at a time. A tap on a neighbour brings it to the middle; a swipe down
// or the Done button closes them.
class ScreenshotsGalleryViewController : public StoreCollectionViewController,
                                         public virtual ScreenshotFetcherDelegate {
public:
    using Images = std::map<std::string, Ref<ui::Image>>;  // by their artwork's key

    // The placeholders are seen until the large pictures come. The loader is the gallery's own.
    ScreenshotsGalleryViewController(std::vector<Ref<Artwork>> screenshots, AppPlatform platform, Images placeholders,
                                     Ref<ArtworkLoader> artworkLoader, int selectedIndex);

    int selectedIndex() const { return selectedIndex_; }

    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void viewDidLayoutSubviews() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

    int numberOfItems(ui::CollectionView&, int) override { return int(screenshots_.size()); }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

    std::optional<ui::Size> sizeForItem(ui::CollectionView& list, ui::FlowLayout& layout, ui::IndexPath path) override;
    std::optional<ui::EdgeInsets> insetForSection(ui::CollectionView& list, ui::FlowLayout& layout, int) override;
    std::optional<double> minimumLineSpacing(ui::CollectionView&, ui::FlowLayout&, int) override;

    void willBeginDragging(ui::ScrollView&) override { galleryLayout().willBeginDragging(); }
    void didEndDragging(ui::ScrollView& list, bool willDecelerate) override;
    void didEndDecelerating(ui::ScrollView& list) override;

    void screenshotDidLoad(ScreenshotFetcher& fetcher, const Ref<ui::Image>& image, int index) override;

private:
    using Cell = ScreenshotGalleryCollectionViewCell;

    ScreenshotGalleryCollectionViewFlowLayout& galleryLayout() {
        return static_cast<ScreenshotGalleryCollectionViewFlowLayout&>(*collectionView().collectionViewLayout());
    }
    void fetchScreenshots();
    void pageSizeDidChange() override;
    void showSelected(bool animated);

    std::vector<Ref<Artwork>> screenshots_;
    const AppPlatform appPlatform_;
    const Images placeholderImages_;
    GalleryPictures pictures_;
    const Ref<ScreenshotFetcher> fullScreenshotFetcher_ = make<ScreenshotFetcher>();
    int selectedIndex_;
};

}  // namespace quellan
