#pragma once

#include <map>

#include "quellan/product/GalleryPictures.h"
#include "quellan/product/ScreenshotCollectionViewCell.h"
#include "quellan/product/ScreenshotFetcher.h"
#include "quellan/product/ScreenshotGalleryCollectionViewFlowLayout.h"
#include "quellan/shelves/StoreCollectionViewController.h"

namespace quellan {

// A screenshot in the gallery, below the navigation bar and a little narrower than the screen, so that the edges of its
// neighbors are visible.
class ScreenshotGalleryCollectionViewCell : public ScreenshotCollectionViewCell {
public:
    static const ui::CellClass cellClass;

    static constexpr double topMargin = 71;
    static constexpr double bottomMargin(bool isRegularPad) { return isRegularPad ? 52 : 30; }
    static constexpr double minimumLineSpacing(bool isRegularPad) { return isRegularPad ? 30 : 15; }

    static ui::Size itemSize(const Artwork& screenshot, AppPlatform platform, bool isRegularPad, ui::Size fitting);
    static ui::EdgeInsets sectionInsets(const Artwork& screenshot, AppPlatform platform, bool isRegularPad,
                                        ui::Size fitting);  // the insets that center the item
};

// Shows an app's screenshots in full screen, one at a time. A tap on a neighboring screenshot scrolls to it. A swipe
// down or the Done button closes the gallery.
class ScreenshotsGalleryViewController : public StoreCollectionViewController,
                                         public virtual ScreenshotFetcherDelegate {
public:
    using Images = std::map<std::string, Ref<ui::Image>>;  // by their artwork's key

    // `placeholders` are shown until the large images are loaded. Pass a new loader: that of the page below is paused.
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
