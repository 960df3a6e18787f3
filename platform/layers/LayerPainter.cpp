#include "platform/layers/LayerPainter.h"

#include "platform/layers/PaintList.h"

namespace ui {

void LayerPainter::paint(Layer& layer, Canvas& canvas) {
    PaintList list(canvas);
    list.add(layer);
    list.paint(canvas);
}

void LayerPainter::paintUpright(Layer& layer, Canvas& canvas) {
    PaintList list(canvas);
    list.addUpright(layer);
    list.paint(canvas);
}

}  // namespace ui
