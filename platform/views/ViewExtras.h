#pragma once

#include "platform/views/View.h"

namespace ui {

// Members that few views use. They are allocated on demand to keep other views small.
struct View::Extras {
    ViewController* controller = nullptr;
    std::optional<Color> tintColor;
    EdgeInsets layoutMargins;
    EdgeInsets safeAreaInsets;
    LayoutDirection layoutDirection = LayoutDirection::unspecified;
    int tag = 0;
    std::optional<std::string> accessibilityLabel;
    std::vector<Ref<GestureRecognizer>> gestureRecognizers;
};

}  // namespace ui
