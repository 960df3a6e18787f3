#pragma once

#include <filesystem>

#include "platform/graphics/Image.h"

namespace ui {

// The file of a named picture. Its root element says, beside the size, how it stretches and whether it takes a tint:
//     data-cap-insets="top left bottom right"  data-alignment-insets="top left bottom right"  data-template="true"
struct SvgFile {
    std::shared_ptr<const Image::Drawing> drawing;
    bool isTemplate = false;
};

std::optional<SvgFile> readSvg(const std::filesystem::path& file, std::string_view name);  // none when it is broken

}  // namespace ui
