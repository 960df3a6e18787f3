#pragma once

#include "quellan/offers/OfferButtonConfiguration.h"

namespace quellan {

// A spinner: the button's outline is morphed to an open ring, which then rotates.
struct IndeterminateProgressConfiguration : OfferButtonConfiguration {
    bool hasBeenUnapplied = false;

    void apply(OfferButtonConfigurable& button) override;
    void unapply(OfferButtonConfigurable& button) override;
    void layout(const ui::Rect& rect, OfferButtonConfigurable& button) override;
    ui::Size intrinsicContentSize() const override;
};

}  // namespace quellan
