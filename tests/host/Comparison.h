#pragma once

#include <gtest/gtest.h>

#include "platform/graphics/Bitmap.h"

namespace host {

bool areSame(const ui::Bitmap& picture, const ui::Bitmap& other);

// Whether a picture is as it should be. If not, both lie in a folder that the failure names, to be looked at.
testing::AssertionResult looksLike(const ui::Bitmap& picture, const ui::Bitmap& expected, const std::string& name);

}  // namespace host
