#pragma once

#include "platform/controls/Button.h"
#include "quellan/Kit.h"

namespace quellan {

// Creates a button with three dots, for a menu of further actions.
Ref<ui::Button> makeContextActionButton();

}  // namespace quellan
