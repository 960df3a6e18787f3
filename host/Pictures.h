#pragma once

#include <filesystem>
#include <string>

namespace host {

// Draws the sample screens whose names begin with nameStart to PNG files, without a display. Returns the file count.
int drawPictures(const std::filesystem::path& folder, const std::string& nameStart = "");

}  // namespace host
