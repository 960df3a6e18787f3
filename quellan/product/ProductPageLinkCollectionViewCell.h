/*
 * Shows a link as a full-width line in a list. Its size can be computed from the page's traits
 * before a cell exists, while apply() and layoutSubviews() fill and arrange an actual cell. The
 * subviews are created once with the cell and are never replaced, so a reused cell only receives
 * new contents.
 */
#pragma once

#include "kit/models/Link.h"
#include "platform/lists/CollectionViewCell.h"
#include "platform/views/ImageView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

// A link to the developer's website, the privacy policy or the license agreement: one line with an icon.
class ProductPageLinkCollectionViewCell : public ui::CollectionViewCell,
                                          public ModelView<ProductPageLinkCollectionViewCell, ProductPageLink> {
public:
    static const ModelViewClass cellClass;
    static constexpr double compactIconBufferSpace = 3, regularIconBufferSpace = 5;  // between text and icon

    static Ref<ui::Image> icon(ProductPageLink::Kind kind);
    static double height(const PageTraitEnvironment& page);
    // Ignores the link itself, so links of any text length get the same height on a page.
    static ui::Size size(const ProductPageLink&, ui::Size fitting, bool, const PageTraitEnvironment& page) {
        return {fitting.width, height(page)};
    }

    ProductPageLinkCollectionViewCell();

    void apply(ProductPageLink& link, ModelViewLayoutAxis, bool isLastItem, const Hints&, const PageTraitEnvironment&);

    DynamicTypeLabel& textLabel() const { return *textLabel_; }
    ui::ImageView& iconImageView() const { return *iconImageView_; }
    ui::View& separatorView() const { return *separatorView_; }

    void layoutSubviews() override;

private:
    const Ref<DynamicTypeLabel> textLabel_;
    const Ref<ui::ImageView> iconImageView_ = make<ui::ImageView>();
    const Ref<ui::View> separatorView_ = make<ui::View>();
};

}  // namespace quellan
