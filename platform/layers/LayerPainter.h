#pragma once

#include "platform/layers/Layer.h"

namespace ui {

// Paints a layer with all that is in it, as it looks at this moment.
class LayerPainter {
public:
    // Where its frame lies, in coordinates of the layer above it.
    static void paint(Layer& layer, Canvas& canvas);

    // Alone, in coordinates of its bounds: without its own place, turn, opacity and blend mode.
    static void paintUpright(Layer& layer, Canvas& canvas);
};

}  // namespace ui
