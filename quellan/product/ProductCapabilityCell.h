/*
 * Declares a shelf cell for one product capability: an icon with a title and a subtitle. size() is
 * static and takes the model, so a list can measure an item before any cell exists, and apply()
 * then fills a cell with the same model.
 */
#pragma once

#include "kit/models/ProductCapability.h"
#include "platform/lists/CollectionViewCell.h"
#include "platform/views/ImageView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

// A capability of a product, with an icon from the host app's bundle.
class ProductCapabilityCell : public ui::CollectionViewCell,
                              public ModelView<ProductCapabilityCell, ProductCapability> {
public:
    static const ModelViewClass cellClass;
    static constexpr ui::Size preferredImageSize{60, 60};
    static constexpr double imageLabelMargin = 10;

    static ui::Size size(const ProductCapability&, ui::Size fitting, bool isLastItem, const PageTraitEnvironment& page);

    ProductCapabilityCell();

    void apply(ProductCapability& capability, ModelViewLayoutAxis, bool isLastItem, const Hints&,
               const PageTraitEnvironment&);

    ui::ImageView& iconImageView() const { return *iconImageView_; }
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }

    void layoutSubviews() override;

private:
    // Created with the cell and never replaced, so the accessor can return a plain reference.
    const Ref<ui::ImageView> iconImageView_ = make<ui::ImageView>();
    // Without an initializer here, so the constructor has to create both: titleLabel() and
    // subtitleLabel() dereference them unchecked.
    const Ref<DynamicTypeLabel> titleLabel_, subtitleLabel_;
};

}  // namespace quellan
