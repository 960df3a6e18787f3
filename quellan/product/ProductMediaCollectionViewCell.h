#pragma once

#include "kit/presenters/ProductPresenter.h"
#include "quellan/product/ScreenshotRow.h"
#include "quellan/views/DividerSlot.h"

namespace quellan {

// What an app looks like on one of its platforms. Beside the pictures stands on which devices it runs; while only those
// of the first are shown, a tap there asks for the others.
class ProductMediaCollectionViewCell : public ScreenshotRow {
public:
    using Media = ProductPageItem::Media;

    static const ui::CellClass cellClass;

    static ui::Size size(const Media& media, double width, PageTraits page);  // none for a platform that is not shown
    static std::vector<SizedScreenshot> sizedScreenshots(const ProductMedia& media, double width, PageTraits page);

    ProductMediaCollectionViewCell() : divider_(*this, contentView()) {}

    void apply(const Media& media, PageTraits page, std::function<void()> expandPlatforms);

protected:
    ui::Rect rowArea() override;

private:
    static Content contentOf(const ProductMedia& media);

    DividerSlot divider_;  // on the side of the devices
};

}  // namespace quellan
