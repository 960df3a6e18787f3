#pragma once

#include "quellan/theme/DynamicTypeButton.h"

namespace quellan {

// A button with a title or an image in the tint color, for headers and bars.
class HeaderButton : public DynamicTypeButton {
public:
    HeaderButton();

    // The size of a button with this content, for layout before the button exists.
    static ui::Size itemSize(const std::optional<std::string>& title, const Ref<ui::Image>& image, ui::Size fitting);
};

}  // namespace quellan
