#pragma once

#include "platform/controls/NavigationBar.h"

namespace quellan {

// The bar of all the app's stacks of pages: no line parts it from the page, whoever asks for one.
class VLShadowlessNavigationBar : public ui::NavigationBar {
public:
    bool hidesShadow() const override { return true; }
};

}  // namespace quellan
