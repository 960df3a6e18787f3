/*
 * Lines up an offer button and its in-app purchase label in a row, and requests a new layout when
 * the label is hidden or shown.
 */
#include "quellan/offers/ProductBuyStack.h"

namespace quellan {

ProductBuyStack::ProductBuyStack(bool isOfferButtonLeading, const ui::Rect& frame)
    : StackView(Axis::horizontal, Alignment::center, 10),
      inAppPurchaseLabel_(DynamicTypeLabel::makeInAppPurchaseLabel(isOfferButtonLeading ? ui::TextAlignment::left
                                                                                        : ui::TextAlignment::right)) {
    setFrame(frame);
    addSubview(offerButton_);
    // The button is already a subview here, so index 1 puts the label after it and index 0 before
    // it.
    insertSubview(inAppPurchaseLabel_, isOfferButtonLeading ? 1 : 0);
}

void ProductBuyStack::setInAppPurchaseLabelHidden(bool hidden) {
    inAppPurchaseLabel_->setHidden(hidden);
    setNeedsLayout();
}

}  // namespace quellan
