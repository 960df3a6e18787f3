#pragma once

#include "quellan/lockups/InAppPurchaseTiledView.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

// Shows the purchase that an install page offers: icon, name, app and price.
class InAppPurchaseInstallPageHeaderView : public ui::View {
public:
    static constexpr ui::Size preferredIconSize{65, 65};
    static constexpr double iconVerticalPadding = 18, iconHorizontalPadding = 14;
    static constexpr double preferredHeight = preferredIconSize.height + 2 * iconVerticalPadding;

    explicit InAppPurchaseInstallPageHeaderView(const ui::Rect& frame = {});

    // Labels for the app and the price keep their texts if the lockup lacks the new ones.
    void apply(const InAppPurchaseLockup& lockup, ArtworkLoader& loader);

    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }
    DynamicTypeLabel& offerLabel() const { return *offerLabel_; }

    void layoutSubviews() override;

private:
    const Ref<InAppPurchaseTiledView> inAppPurchaseTiledIcon_ = make<InAppPurchaseTiledView>();
    const Ref<DynamicTypeLabel> titleLabel_, subtitleLabel_, offerLabel_;
};

}  // namespace quellan
