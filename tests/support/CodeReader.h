#pragma once

#include <zbar.h>

#include <string>

#include "platform/graphics/Bitmap.h"

namespace ui {

// Returns the text of a QR code. The bitmap must be gray, and the code dark on a light background.
inline std::string readCode(const Bitmap& bitmap) {
    std::string gray;
    for (int y = 0; y < bitmap.height(); ++y) {
        for (int x = 0; x < bitmap.width(); ++x) gray += char(bitmap.row(y)[x] & 255);
    }
    zbar::Image image(unsigned(bitmap.width()), unsigned(bitmap.height()), "Y800", gray.data(), gray.size());
    zbar::ImageScanner scanner;
    if (scanner.scan(image) != 1) return "unreadable";
    return image.symbol_begin()->get_data();
}

}  // namespace ui
