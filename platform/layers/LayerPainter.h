#pragma once

#include "platform/layers/Layer.h"

namespace ui {

// Paints a layer and its sublayers with the current values of their animations.
class LayerPainter {
public:
    // In coordinates of the superlayer, at the layer's frame.
    static void paint(Layer& layer, Canvas& canvas);

    // In coordinates of its bounds, without its own position, transform, opacity and blend mode.
    static void paintUpright(Layer& layer, Canvas& canvas);
};

}  // namespace ui
