#pragma once

#include "quellan/lockups/InAppPurchaseTiledView.h"
#include "quellan/offers/OfferButton.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

enum class InAppPurchaseLockupType { standard, tiled };  // tiled: with the icon and the name of the app

// An in-app purchase: its icon and, beside it, title, description and offer button.
class InAppPurchaseLockupView : public ui::View {
public:
    static constexpr double preferredIconDimension = 113;
    static constexpr double imageTextMargin = 14;
    static constexpr double spotlightPadding = 10;  // above and below the content

    // Does not depend on the texts.
    static double preferredHeight(const ui::TraitCollection& traits, bool isInSpotlight);

    explicit InAppPurchaseLockupView(InAppPurchaseLockupType type);

    void apply(const InAppPurchaseLockup& lockup);  // sets all but the images

    InAppPurchaseLockupType type() const { return tiledIconView_ ? Type::tiled : Type::standard; }
    InAppPurchaseTheme theme() const { return theme_; }
    const Ref<InAppPurchaseView>& iconView() const { return iconView_; }                 // null if tiled
    const Ref<InAppPurchaseTiledView>& tiledIconView() const { return tiledIconView_; }  // null unless tiled
    const Ref<ArtworkView>& mainArtworkView() const;                                     // shows the purchase's icon
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    const Ref<DynamicTypeLabel>& subtitleLabel() const { return subtitleLabel_; }  // the app's name; null unless tiled
    DynamicTypeLabel& descriptionLabel() const { return *descriptionLabel_; }
    OfferButton& offerButton() const { return *offerButton_; }

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    using Type = InAppPurchaseLockupType;

    void setTheme(InAppPurchaseTheme theme);

    const Ref<InAppPurchaseView> iconView_;
    const Ref<InAppPurchaseTiledView> tiledIconView_;
    const Ref<DynamicTypeLabel> titleLabel_, subtitleLabel_, descriptionLabel_;
    const Ref<OfferButton> offerButton_;
    InAppPurchaseTheme theme_ = InAppPurchaseTheme::standard;
};

}  // namespace quellan
