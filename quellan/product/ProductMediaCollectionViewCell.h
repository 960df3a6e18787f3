#pragma once

#include "kit/models/Video.h"
#include "kit/presenters/ProductPresenter.h"
#include "quellan/product/ScreenshotRow.h"
#include "quellan/views/DividerSlot.h"

namespace quellan {

// The screenshots and videos of an app on one of its platforms, with a PlatformSelectorView above or below. Initially
// only the first platform is shown: a tap on its selector expands the others.
class ProductMediaCollectionViewCell : public ScreenshotRow {
public:
    using Media = ProductPageItem::Media;

    static const ui::CellClass cellClass;

    static ui::Size size(const Media& media, double width,
                         const PageTraitEnvironment& page);  // empty while the platform is collapsed
    static std::vector<SizedScreenshot> sizedScreenshots(const ProductMedia& media, double width,
                                                         const PageTraitEnvironment& page);

    ProductMediaCollectionViewCell();

    void apply(const Media& media, const PageTraitEnvironment& page, std::function<void()> expandPlatforms);

    void prepareForReuse() override;
    void didScroll(ui::ScrollView& list) override;
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didEndDisplayingCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    bool shouldSelectItem(ui::CollectionView& list, ui::IndexPath path) override { return !videoAt(path); }

protected:
    ui::Rect rowArea() override;
    void showPicture(ui::CollectionViewCell& cell, const Ref<ui::Image>& image, bool animated) override;

private:
    static Content contentOf(const ProductMedia& media);
    Ref<Video> videoAt(ui::IndexPath path) const;

    Ref<ProductMedia> media_;
    DividerSlot divider_;  // on the same side of the row as the PlatformSelectorView
};

}  // namespace quellan
