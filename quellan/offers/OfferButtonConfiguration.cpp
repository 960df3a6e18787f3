/*
 * Changes a shape layer's path with an animation that lasts as long as the surrounding
 * transaction.
 */
#include "quellan/offers/OfferButtonConfiguration.h"

#include "platform/layers/Transaction.h"

namespace quellan {

void morphPath(ui::ShapeLayer& shape, const ui::Path& path) {
    shape.add({.property = "path", .to = path, .duration = ui::Transaction::duration()}, "pathAnimation");
    // Sets the lasting value; the animation only covers the transition.
    shape.setPath(path);
}

}  // namespace quellan
