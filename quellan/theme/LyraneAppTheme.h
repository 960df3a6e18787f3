#pragma once

#include "platform/graphics/Image.h"
#include "quellan/Kit.h"
#include "quellan/theme/Theme.h"

namespace quellan {

// Style of LyraneLibraryAddKeepLocalControl, the button that adds podcasts to the library and downloads episodes.
struct LyraneAppTheme {
    static constexpr double defaultLibraryAddKeepLocalControlHeight = 28;
    static constexpr ui::Color systemLightGrayColor = Theme::trackColor;

    static Ref<ui::Image> cloudDownloadImage(ui::Color tint);  // a cloud with an arrow, from two images of the host
};

}  // namespace quellan
