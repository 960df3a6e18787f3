/*
 * Declares a list cell that can be measured before one exists: the static size functions need only
 * the lockup or the item's width, and the traits. The subviews are held from construction on, and
 * apply() receives the lockup and the loader for their content. layoutSubviews() then arranges
 * them.
 */
#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/lockups/InAppPurchaseTiledView.h"
#include "quellan/offers/OfferButton.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

// An in-app purchase among the search results: its title and the app's title above a panel with icon and description.
class InAppPurchaseSearchResultCollectionViewCell : public ui::CollectionViewCell {
public:
    static const ui::CellClass cellClass;

    static ui::Size size(const InAppPurchaseLockup& lockup, double fittingWidth, const ui::TraitCollection& traits);

    static ui::Size iconSize(double itemWidth, const ui::TraitCollection& traits);

    InAppPurchaseSearchResultCollectionViewCell();

    void apply(const InAppPurchaseLockup& lockup, ArtworkLoader& loader);

    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }
    OfferButton& offerButton() const { return *offerButton_; }
    InAppPurchaseTiledView& iconView() const { return *iconView_; }

    void layoutSubviews() override;

private:
    void layOutBody();

    // The references are const, so a cell keeps the same views for life, and showing another
    // lockup means changing their content.
    const Ref<DynamicTypeLabel> inAppPurchaseLabel_, titleLabel_, subtitleLabel_, inAppDescription_;
    const Ref<OfferButton> offerButton_;
    const Ref<ui::View> body_;
    const Ref<InAppPurchaseTiledView> iconView_;
};

}  // namespace quellan
