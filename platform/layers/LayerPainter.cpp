/*
 * Collects a layer, with or without its own placement, in a PaintList for the canvas and then
 * paints that list.
 */
#include "platform/layers/LayerPainter.h"

#include "platform/layers/PaintList.h"

namespace ui {

void LayerPainter::paint(Layer& layer, Canvas& canvas) {
    PaintList list(canvas);
    list.add(layer);
    list.paint(canvas);
}

void LayerPainter::paintUntransformed(Layer& layer, Canvas& canvas) {
    PaintList list(canvas);
    list.addUntransformed(layer);
    list.paint(canvas);
}

}  // namespace ui
