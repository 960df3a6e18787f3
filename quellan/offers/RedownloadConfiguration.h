#pragma once

#include "quellan/offers/OfferButtonConfiguration.h"

namespace quellan {

// A cloud icon for apps that were bought before and can be downloaded again.
struct RedownloadConfiguration : OfferButtonConfiguration {
    static const Ref<ui::Image>& image();

    void apply(OfferButtonConfigurable& button) override;
    void layout(const ui::Rect& rect, OfferButtonConfigurable& button) override;
    ui::Size intrinsicContentSize() const override;
};

}  // namespace quellan
