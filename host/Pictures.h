#pragma once

#include <filesystem>
#include <string>

namespace host {

// Draws the sample screens whose names begin so to PNG files in the folder, without a display, and gives their number.
int drawPictures(const std::filesystem::path& folder, const std::string& nameStart = "");

}  // namespace host
