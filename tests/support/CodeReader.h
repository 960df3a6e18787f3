#pragma once

#include <zbar.h>

#include <string>

#include "platform/graphics/Bitmap.h"

namespace ui {

// What the QR code in a grey picture says, dark on light.
inline std::string readCode(const Bitmap& picture) {
    std::string gray;
    for (int y = 0; y < picture.height(); ++y) {
        for (int x = 0; x < picture.width(); ++x) gray += char(picture.row(y)[x] & 255);
    }
    zbar::Image image(unsigned(picture.width()), unsigned(picture.height()), "Y800", gray.data(), gray.size());
    zbar::ImageScanner scanner;
    if (scanner.scan(image) != 1) return "unreadable";
    return image.symbol_begin()->get_data();
}

}  // namespace ui
