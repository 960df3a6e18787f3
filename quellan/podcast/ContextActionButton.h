#pragma once

#include "platform/controls/Button.h"
#include "quellan/Kit.h"

namespace quellan {

// The button with three dots, for all else that can be done with an item.
Ref<ui::Button> makeContextActionButton();

}  // namespace quellan
