#pragma once

#include <filesystem>

namespace host {

// Draws the videos of the catalogue, picture by picture, and writes their sound. tools/clips makes files of them.
void drawClips(const std::filesystem::path& folder);

}  // namespace host
