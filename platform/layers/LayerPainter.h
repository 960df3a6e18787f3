#pragma once

#include "platform/layers/Layer.h"

namespace ui {

// Paints a layer and its sublayers with the current values of their animations.
class LayerPainter {
public:
    // Paints at the layer's frame, in the coordinates of its superlayer.
    static void paint(Layer& layer, Canvas& canvas);

    // Paints in the coordinates of the layer's bounds, ignoring its own position, transform, opacity and blend mode.
    static void paintUntransformed(Layer& layer, Canvas& canvas);
};

}  // namespace ui
