#pragma once

#include <filesystem>

#include "platform/graphics/Image.h"

namespace ui {

// An SVG file of a named image. Its root element can set properties of the image by these attributes:
//     data-cap-insets="top left bottom right"  data-alignment-insets="top left bottom right"  data-template="true"
struct SvgFile {
    std::shared_ptr<const Image::Drawing> drawing;
    bool isTemplate = false;
};

std::optional<SvgFile> readSvg(const std::filesystem::path& file, std::string_view name);  // nullopt if invalid

}  // namespace ui
