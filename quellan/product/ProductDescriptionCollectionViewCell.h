/*
 * Declares the shelf cell for a product's description. size() and spaceBelow() are static and work
 * from the model and the page, while apply() fills an actual cell. Selection changes the model and
 * not the views, so the expanded text appears only when the cell is measured and applied again.
 */
#pragma once

#include "kit/models/Paragraph.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/product/DeveloperLinkView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/views/ExpandableTextView.h"

namespace quellan {

// The description of a product, with a link to the developer below the text or, on wide tablets, beside it.
class ProductDescriptionCollectionViewCell : public ui::CollectionViewCell,
                                             public ModelView<ProductDescriptionCollectionViewCell, ProductDescription>,
                                             public ExpandableTextCell {
public:
    static const ModelViewClass cellClass;
    static constexpr double regularTextPadding = 30, regularDeveloperLinkSpace = 160;  // gap and width of the link

    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, const PageTraitEnvironment& page,
                                            ModelViewLayoutAxis);
    static ui::Size size(const ProductDescription& description, ui::Size fitting, bool isLastItem,
                         const PageTraitEnvironment& page);

    ProductDescriptionCollectionViewCell();

    void apply(ProductDescription& description, ModelViewLayoutAxis, bool isLastItem, const Hints&,
               const PageTraitEnvironment& page);
    // Expands and never collapses, so selecting the cell again has no effect. The flag is kept in
    // the paragraph, not in the cell, and therefore survives the reuse of the cell.
    void didSelect(ProductDescription& description) { description.paragraph->isCollapsed = false; }

    ExpandableTextView& expandableTextView() const override { return *expandableTextView_; }
    DeveloperLinkView& developerLink() const { return *developerLink_; }

    void layoutSubviews() override;

private:
    // A null action hides the link, though size() still reserves its space.
    void showDeveloper(const Ref<Action>& action);

    const Ref<ExpandableTextView> expandableTextView_ = make<ExpandableTextView>();
    const Ref<DeveloperLinkView> developerLink_ = make<DeveloperLinkView>();
};

}  // namespace quellan
