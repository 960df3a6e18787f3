#pragma once

#include <functional>
#include <string>

#include "kit/base/Object.h"
#include "platform/graphics/Image.h"
#include "platform/graphics/Screen.h"

namespace velmora {

// Draws or finds a picture of about this size. It completes once, at once or later, on the main thread.
using ImageProvider = std::function<void(ui::Size size, std::function<void(Ref<ui::Image>)> completion)>;

// One picture in one size, as the artwork loader brings it: exactly the size at the scale, filled without distortion.
// What is too much is cut off at the bottom with the content mode top, at the top with bottom, else on both sides.
struct ArtworkLoaderConfig {
    std::string urlTemplate;
    ui::Size size;  // in points
    double scale = ui::Screen::main().scale();
    std::string format = "png";
    ui::ContentMode crop = ui::ContentMode::scaleToFill;
    ImageProvider imageProvider;  // in place of the store

    bool operator==(const ArtworkLoaderConfig& other) const;  // whoever provides it
};

// The size at which an image is shown in the room there is. Zero when a side of either is.
ui::Size fittedSize(ui::Size image, ui::Size available, ui::ContentMode mode);

}  // namespace velmora
