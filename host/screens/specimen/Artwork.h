#pragma once

#include "platform/graphics/Image.h"

namespace host {

// A show's cover, drawn by number: the same number gives the same picture.
ui::Ref<ui::Image> cover(int number, double side = 240);

}  // namespace host
