#pragma once

#include "platform/controls/NavigationBar.h"

namespace quellan {

// The navigation bar of the app, which never has a separator line.
class VLShadowlessNavigationBar : public ui::NavigationBar {
public:
    bool hidesShadow() const override { return true; }
};

}  // namespace quellan
