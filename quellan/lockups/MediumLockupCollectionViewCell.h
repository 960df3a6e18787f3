/*
 * Declares a cell for shelves that measures items without creating one. Item heights come from the
 * page alone, so a shelf can be laid out before its lockups are applied. The shared constants tie
 * the static measurements to the layout of a cell. The views are created with the cell and stay
 * for its lifetime; apply() changes only their content.
 */
#pragma once

#include "kit/models/Lockup.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/offers/ProductBuyStack.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/views/DividerSlot.h"

namespace quellan {

// An item with its icon and, beside it, title, subtitle and offer button. All items of a page have the same height.
class MediumLockupCollectionViewCell : public ui::CollectionViewCell,
                                       public ModelView<MediumLockupCollectionViewCell, Lockup>,
                                       public CellWithArtworkView {
public:
    static const ModelViewClass cellClass;
    // Preferred sizes of the icon, which are also used for prefetching. Their heights are the
    // minimum height of an item, though the layout shrinks the icon when the area inside the
    // margins is lower.
    static constexpr ui::Size artworkSizeCompact{88, 88}, artworkSizeRegular{105, 105};
    static constexpr double imageTextMarginCompact = 14, imageTextMarginRegular = 15;
    // Measuring and apply() both use this style, so that the reserved height fits the divider
    // shown.
    static constexpr DividerView::Style defaultDividerStyle = DividerView::Style::regular;

    static double height(const PageTraitEnvironment& page);  // without the divider

    static std::optional<ArtworkSize> artworkPrefetchSize(ModelViewLayoutAxis, ui::Size,
                                                          const PageTraitEnvironment& page);
    static std::optional<double> spaceBelow(std::optional<ShelfContentType> next, bool nextHasTitle,
                                            const PageTraitEnvironment& page, ModelViewLayoutAxis axis);
    // As wide as the space offered. Adds the divider to height() unless the item is the last one.
    static ui::Size size(const Lockup&, ui::Size fitting, bool isLastItem, const PageTraitEnvironment& page);
    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                       const PageTraitEnvironment& page, ui::Size);

    MediumLockupCollectionViewCell();

    void apply(Lockup& lockup, ModelViewLayoutAxis, bool isLastItem, const Hints&, const PageTraitEnvironment&);

    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }
    OfferButton& offerButton() const { return *buyStack_->offerButton(); }
    DynamicTypeLabel& buyBadgeLabel() const { return *buyStack_->inAppPurchaseLabel(); }
    std::optional<DividerView::Style> dividerStyle() const { return divider_.style(); }
    const Ref<DividerView>& dividerView() const { return divider_.view(); }

    Ref<ArtworkView> artworkView() const override { return artworkView_; }
    ui::Size preferredArtworkSize() const override;

    void layoutSubviews() override;

private:
    // Takes the area above the button stack, so the stack must have its size first.
    void layOutTexts(const ui::Rect& area);

    const Ref<ArtworkView> artworkView_;
    const Ref<DynamicTypeLabel> titleLabel_, subtitleLabel_;
    const Ref<ProductBuyStack> buyStack_ = make<ProductBuyStack>(true);
    // Declared last, as its constructor receives the cell and its content view.
    DividerSlot divider_;
};

}  // namespace quellan
