#pragma once

#include <filesystem>

namespace host {

// Draws every sample screen to PNG files in the folder, without a display, and gives their number.
int drawPictures(const std::filesystem::path& folder);

}  // namespace host
