#pragma once

#include "quellan/theme/DynamicTypeButton.h"

namespace quellan {

// A title or image in the tint colour, in the headers of pages and sections and in bars.
class HeaderButton : public DynamicTypeButton {
public:
    HeaderButton();

    // The size of such a button, for those who lay out headers before there are any.
    static ui::Size itemSize(const std::optional<std::string>& title, const Ref<ui::Image>& image, ui::Size fitting);
};

}  // namespace quellan
