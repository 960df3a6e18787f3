#pragma once

#include "quellan/product/ScreenshotCollectionViewCell.h"
#include "quellan/product/ScreenshotFetcher.h"
#include "quellan/product/ScreenshotShelfCollectionViewFlowLayout.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

// Base of the cells with a row of screenshots, which scrolls horizontally and stops with a whole screenshot in front,
// at the leading edge. An accessory view can be added above and below the row. The scroll position is kept when the
// same screenshots are shown again, for example after the page was reloaded.
class ScreenshotRow : public ui::CollectionViewCell,
                      public virtual CellWithManagedArtwork,
                      public virtual ScreenshotFetcherDelegate,
                      public virtual ui::CollectionViewDataSource,
                      public virtual ui::FlowLayoutDelegate {
public:
    using SelectHandler = std::function<void(const Ref<Artwork>& screenshot, int index)>;

    ui::CollectionView& collectionView() const { return *collectionView_; }

    // Accessory views above and below the row. They get its width and keep the height of their frames.
    const Ref<ui::View>& topAccessoryView() const { return topAccessoryView_; }
    void setTopAccessoryView(Ref<ui::View> view) { replace(topAccessoryView_, std::move(view)); }
    const Ref<ui::View>& bottomAccessoryView() const { return bottomAccessoryView_; }
    void setBottomAccessoryView(Ref<ui::View> view) { replace(bottomAccessoryView_, std::move(view)); }

    void setDidSelectHandler(SelectHandler handler) { didSelectHandler_ = std::move(handler); }

    void prepareForReuse() override;
    void layoutSubviews() override;

    void fetchManagedArtwork(const Ref<ModelProtocol>& model, ArtworkLoader& loader) override;
    void forgetManagedArtworkFetch(ArtworkLoader&) override {}  // keeps the images for when the row reappears
    void screenshotDidLoad(ScreenshotFetcher& fetcher, const Ref<ui::Image>& image, int index) override;

    int numberOfItems(ui::CollectionView& list, int section) override { return int(content_.pictures.size()); }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    std::optional<ui::Size> sizeForItem(ui::CollectionView& list, ui::FlowLayout& layout, ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

    void willEndDragging(ui::ScrollView& list, ui::Point velocity, ui::Point& target) override;
    void didEndDragging(ui::ScrollView& list, bool willDecelerate) override;
    void didEndDecelerating(ui::ScrollView& list) override;

protected:
    struct Content {
        std::vector<Ref<Artwork>> pictures;  // null for an item without an image, which takes no space
        ScreenshotCollectionViewCell::Row row;
    };

    ScreenshotRow();

    // The height of the whole cell. `above` and `below` are the heights of the accessory views, 0 without one.
    static double height(const Content& content, double above, double below, double width,
                         const PageTraitEnvironment& page);
    static std::vector<SizedScreenshot> sizedScreenshots(const Content& content, double width,
                                                         const PageTraitEnvironment& page);

    void show(Content content, const PageTraitEnvironment& page);

    int itemInFront() const { return itemInFront_; }
    void scrollTo(int item);           // animated
    virtual void didEndScrolling() {}  // called when scrolling has ended after a drag

    virtual ui::Rect rowArea() { return contentView().bounds(); }  // contains row and accessory views
    virtual void showPicture(ui::CollectionViewCell& cell, const Ref<ui::Image>& image, bool animated);

private:
    void replace(Ref<ui::View>& accessory, Ref<ui::View> view);

    const Ref<ScreenshotShelfCollectionViewFlowLayout> flowLayout_ = make<ScreenshotShelfCollectionViewFlowLayout>();
    const Ref<ui::CollectionView> collectionView_ = make<ui::CollectionView>(flowLayout_);
    Ref<ui::View> topAccessoryView_, bottomAccessoryView_;
    Ref<ScreenshotFetcher> screenshotFetcher_;
    SelectHandler didSelectHandler_;

    Content content_;
    Ref<const SnapshotPageTraitEnvironment> page_;
    std::vector<std::string> keysOfPictures_;  // identify the screenshots that itemInFront_ refers to
    int itemInFront_ = 0;
    bool needsScrollToItemInFront_ = false;
};

}  // namespace quellan
