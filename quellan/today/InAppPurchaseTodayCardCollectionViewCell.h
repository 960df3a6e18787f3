/*
 * Declares a card that shows a single purchase in five views of its own, next to the inherited
 * heading and title. The views are created once with the cell, and apply() only changes their
 * content.
 */
#pragma once

#include "quellan/today/TodayCardCollectionViewCell.h"

namespace quellan {

class InAppPurchaseTiledView;
class LinkedTextView;
class OfferButton;

// A card for an in-app purchase: its icon, name, app and description, and an offer button.
class InAppPurchaseTodayCardCollectionViewCell
    : public TodayCardCollectionViewCell<InAppPurchaseTodayCardCollectionViewCell, TodayCardInAppPurchase> {
public:
    static const TodayCardClass cellClass;

    InAppPurchaseTodayCardCollectionViewCell();

    InAppPurchaseTiledView& iconView() const { return *iconView_; }
    DynamicTypeLabel& nameLabel() const { return *nameLabel_; }
    LinkedTextView& subtitleTextView() const { return *subtitleTextView_; }
    DynamicTypeLabel& descriptionLabel() const { return *descriptionLabel_; }
    OfferButton& offerButton() const { return *offerButton_; }

    void apply(const TodayCard& card, const TodayCardInAppPurchase& media, TodayCardSizeCategory category,
               const PageTraitEnvironment& page, ArtworkLoader& loader);
    void forgetArtworkFetch(ArtworkLoader& loader) override;

    // Overrides the whole layout pass instead of layoutMedia(), and places the views relative to
    // the content view's margins.
    void layoutSubviews() override;

private:
    void showApp(const InAppPurchaseLockup& lockup);
    // The three layOut methods run in the order declared here: the texts need the offer's frames,
    // and the icon needs the name's frame.
    void layOutOffer(const ui::Rect& content);
    void layOutTexts(const ui::Rect& content);
    void layOutIcon(const ui::Rect& content);

    const Ref<InAppPurchaseTiledView> iconView_;
    const Ref<DynamicTypeLabel> nameLabel_;
    const Ref<LinkedTextView> subtitleTextView_;
    const Ref<DynamicTypeLabel> descriptionLabel_;
    const Ref<OfferButton> offerButton_;
};

}  // namespace quellan
