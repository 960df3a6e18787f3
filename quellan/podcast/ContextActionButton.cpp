/*
 * Sets up a template image, which takes on the tint color, and a touch margin of 10 on each side.
 */
#include "quellan/podcast/ContextActionButton.h"

#include "quellan/theme/BundleImage.h"

namespace quellan {

Ref<ui::Button> makeContextActionButton() {
    auto button = make<ui::Button>();
    button->setImage(imageFor(AssetIdentifier::moreContainerLevel)->asTemplate());
    button->setTouchOutsideMargin({10, 10, 10, 10});
    return button;
}

}  // namespace quellan
