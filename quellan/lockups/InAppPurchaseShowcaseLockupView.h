/*
 * Declares the view that shows a promoted in-app purchase in a centered column. The owner calls
 * apply() for texts and offer and loads the images through iconView(), using preferredIconSize().
 * Heights can be had before a view exists or from a filled one.
 */
#pragma once

#include "quellan/lockups/InAppPurchaseTiledView.h"
#include "quellan/offers/OfferButton.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace velmora {
struct InAppPurchaseShowcase;
}

namespace quellan {

// A promoted in-app purchase: a centered column of icon, title, subtitle, offer button and description.
class InAppPurchaseShowcaseLockupView : public ui::View {
public:
    // Does not depend on width or text size, so artwork can be requested before layout.
    static ui::Size preferredIconSize();

    // Measures without creating a view.
    static double preferredHeight(const InAppPurchaseShowcase& showcase, double width,
                                  const ui::TraitCollection& traits);

    InAppPurchaseShowcaseLockupView();

    void apply(const InAppPurchaseShowcase& showcase);  // sets all but the images

    InAppPurchaseTiledView& iconView() const { return *iconView_; }
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }
    OfferButton& offerButton() const { return *offerButton_; }
    DynamicTypeLabel& descriptionLabel() const { return *descriptionLabel_; }

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    // Frames in the view's own coordinates. The subtitle and description stay empty if they have
    // no text.
    struct Column {
        ui::Rect icon, title, subtitle, offer, description;
    };

    // Reads the labels' current texts, so apply() must come first.
    Column column(const ui::Rect& content) const;

    const Ref<InAppPurchaseTiledView> iconView_;
    const Ref<DynamicTypeLabel> titleLabel_, subtitleLabel_;
    const Ref<OfferButton> offerButton_;
    const Ref<DynamicTypeLabel> descriptionLabel_;
};

}  // namespace quellan
