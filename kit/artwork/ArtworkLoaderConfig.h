#pragma once

#include <functional>
#include <string>

#include "kit/base/Object.h"
#include "platform/graphics/Image.h"
#include "platform/graphics/Screen.h"

namespace velmora {

// Creates or finds an image of about this size. Must call the completion once, on the main thread, at once or later.
using ImageProvider = std::function<void(ui::Size size, std::function<void(Ref<ui::Image>)> completion)>;

// Describes an image in a certain size. It is scaled to fill the size without distortion. The rest is cropped: at the
// bottom for the content mode `top`, at the top for `bottom`, otherwise on both sides.
struct ArtworkLoaderConfig {
    std::string urlTemplate;
    ui::Size size;  // in points
    double scale = ui::Screen::main().scale();
    std::string format = "png";
    ui::ContentMode crop = ui::ContentMode::scaleToFill;
    ImageProvider imageProvider;  // used instead of the store

    bool operator==(const ArtworkLoaderConfig& other) const;  // ignores imageProvider
};

// The size of an image that is shown in the available space. Zero if a side of either size is not positive.
ui::Size fittedSize(ui::Size image, ui::Size available, ui::ContentMode mode);

}  // namespace velmora
