#pragma once

#include <string>
#include <utility>

#include "platform/layers/Layer.h"

namespace ui {

// What only some layers have.
struct Layer::Extras {
    Transform transform;
    std::optional<Color> backgroundColor;
    BlendMode blendMode = BlendMode::normal;

    double cornerRadius = 0, continuousCornerRadius = 0;
    Corners maskedCorners = Corners::all;
    std::optional<Color> borderColor;
    double borderWidth = 0;

    std::optional<Color> shadowColor;
    double shadowOpacity = 0, shadowRadius = 0;
    Size shadowOffset;
    std::optional<Path> shadowPath;

    Ref<Image> contents;
    std::optional<Color> contentsTint;
    Rect contentsRect{0, 0, 1, 1};

    std::vector<std::pair<std::string, double>> numbers;
};

// What painting keeps. Areas count from the corner of the bounds, so that scrolling changes nothing.
struct Layer::Kept {
    struct Picture {
        Ref<Bitmap> pixels;
        Rect area;
        double scale = 0;
    };

    Picture drawing;  // of the layer alone
    Size drawnSize;
    Picture whole;  // with all that is in it
};

}  // namespace ui
