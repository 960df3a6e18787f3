#pragma once

#include "quellan/offers/OfferButtonConfiguration.h"

namespace quellan {

// A cloud: the item was bought before, and can be had again.
struct RedownloadConfiguration : OfferButtonConfiguration {
    static const Ref<ui::Image>& image();

    void apply(OfferButtonConfigurable& button) override;
    void layout(const ui::Rect& rect, OfferButtonConfigurable& button) override;
    ui::Size intrinsicContentSize() const override;
};

}  // namespace quellan
