#pragma once

#include "platform/graphics/Image.h"
#include "quellan/Kit.h"
#include "quellan/theme/Theme.h"

namespace quellan {

// The look of the control that adds a podcast to the library and keeps its episodes on the device.
struct LyraneAppTheme {
    static constexpr double defaultLibraryAddKeepLocalControlHeight = 28;
    static constexpr ui::Color systemLightGrayColor = Theme::trackColor;

    static Ref<ui::Image> cloudDownloadImage(ui::Color tint);  // of two pictures that the host brings
};

}  // namespace quellan
