#pragma once

#include <gtest/gtest.h>

#include "platform/graphics/Bitmap.h"

namespace host {

bool areSame(const ui::Bitmap& picture, const ui::Bitmap& other);

// Whether both images are the same. If not, writes them to a folder, which the failure message names.
testing::AssertionResult looksLike(const ui::Bitmap& picture, const ui::Bitmap& expected, const std::string& name);

}  // namespace host
