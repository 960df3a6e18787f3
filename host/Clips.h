#pragma once

#include <filesystem>

namespace host {

// Writes each frame of the catalogue's videos to a PNG file, and their sound to WAV files. tools/clips encodes them.
void drawClips(const std::filesystem::path& folder);

}  // namespace host
