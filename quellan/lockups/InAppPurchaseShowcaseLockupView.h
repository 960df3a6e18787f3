#pragma once

#include "quellan/lockups/InAppPurchaseTiledView.h"
#include "quellan/offers/OfferButton.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace velmora {
struct InAppPurchaseShowcase;
}

namespace quellan {

// A purchase that is made much of: a centred column with its icon on top, then its title, a subtitle, what it costs and
// a few words.
class InAppPurchaseShowcaseLockupView : public ui::View {
public:
    static ui::Size preferredIconSize();

    // Of a showcase that nobody has made yet.
    static double preferredHeight(const InAppPurchaseShowcase& showcase, double width,
                                  const ui::TraitCollection& traits);

    InAppPurchaseShowcaseLockupView();

    void apply(const InAppPurchaseShowcase& showcase);  // all but the pictures

    InAppPurchaseTiledView& iconView() const { return *iconView_; }
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }
    OfferButton& offerButton() const { return *offerButton_; }
    DynamicTypeLabel& descriptionLabel() const { return *descriptionLabel_; }

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    struct Column {
        ui::Rect icon, title, subtitle, offer, description;
    };

    Column column(const ui::Rect& content) const;

    const Ref<InAppPurchaseTiledView> iconView_;
    const Ref<DynamicTypeLabel> titleLabel_, subtitleLabel_;
    const Ref<OfferButton> offerButton_;
    const Ref<DynamicTypeLabel> descriptionLabel_;
};

}  // namespace quellan
