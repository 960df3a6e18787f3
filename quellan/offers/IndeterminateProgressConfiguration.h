#pragma once

#include "quellan/offers/OfferButtonConfiguration.h"

namespace quellan {

// An open ring. It turns as soon as the button has taken its shape, for as long as it shows it.
struct IndeterminateProgressConfiguration : OfferButtonConfiguration {
    bool hasBeenUnapplied = false;

    void apply(OfferButtonConfigurable& button) override;
    void unapply(OfferButtonConfigurable& button) override;
    void layout(const ui::Rect& rect, OfferButtonConfigurable& button) override;
    ui::Size intrinsicContentSize() const override;
};

}  // namespace quellan
