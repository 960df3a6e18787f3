#pragma once

#include "quellan/offers/OfferButtonConfiguration.h"

namespace quellan {

// A spinner: an open ring that starts to rotate when the button has been morphed to its shape.
struct IndeterminateProgressConfiguration : OfferButtonConfiguration {
    bool hasBeenUnapplied = false;

    void apply(OfferButtonConfigurable& button) override;
    void unapply(OfferButtonConfigurable& button) override;
    void layout(const ui::Rect& rect, OfferButtonConfigurable& button) override;
    ui::Size intrinsicContentSize() const override;
};

}  // namespace quellan
