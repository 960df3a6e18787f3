#pragma once

#include "quellan/offers/OfferButton.h"
#include "quellan/views/StackView.h"

namespace quellan {

// An offer button, with a label beside it if the app has in-app purchases.
class ProductBuyStack : public StackView {
public:
    explicit ProductBuyStack(bool isOfferButtonLeading, const ui::Rect& frame = {});

    const Ref<OfferButton>& offerButton() const { return offerButton_; }
    const Ref<DynamicTypeLabel>& inAppPurchaseLabel() const { return inAppPurchaseLabel_; }
    bool isInAppPurchaseLabelHidden() const { return inAppPurchaseLabel_->isHidden(); }
    void setInAppPurchaseLabelHidden(bool hidden);

private:
    const Ref<OfferButton> offerButton_ = make<OfferButton>();
    const Ref<DynamicTypeLabel> inAppPurchaseLabel_;
};

}  // namespace quellan
