/*
 * Reduces the button to a tinted icon: applying hides the label and both shapes, and layout
 * centers the icon. The image's own size serves as the content size, so a different image changes
 * the button's measurements too.
 */
#include "quellan/offers/RedownloadConfiguration.h"

#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Theme.h"

namespace quellan {

// Loaded on first use, then shared by all configurations.
const Ref<ui::Image>& RedownloadConfiguration::image() {
    static const auto image = bundleImage("RedownloadCloudIcon");
    return image;
}

void RedownloadConfiguration::apply(OfferButtonConfigurable& button) {
    button.label().setHidden(true);
    button.outlineShape().setHidden(true);
    button.effectShape().setHidden(true);
    button.imageView().setImage(image());
    button.imageView().setTintColor(Theme::offerButtonTintColor);
    // Gives the view the image's size around its present center, before layout places it.
    button.imageView().setFrame(centered(image()->size(), button.imageView().frame()));
}

void RedownloadConfiguration::layout(const ui::Rect& rect, OfferButtonConfigurable& button) {
    // Sizing comes first, since it can shift the center that the next line sets.
    button.imageView().sizeToFit();
    button.imageView().setCenter({rect.width / 2, rect.height / 2});
}

ui::Size RedownloadConfiguration::intrinsicContentSize() const { return image()->size(); }

}  // namespace quellan
