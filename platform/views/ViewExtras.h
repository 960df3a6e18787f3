#pragma once

#include "platform/views/View.h"

namespace ui {

// What few views have, kept apart so that the others stay small.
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
