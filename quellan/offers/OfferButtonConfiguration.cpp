#include "quellan/offers/OfferButtonConfiguration.h"

#include "platform/layers/Transaction.h"

namespace quellan {

ui::Rect centered(ui::Size size, const ui::Rect& rect) {
    return {{rect.midX() - size.width / 2, rect.midY() - size.height / 2}, size};
}

void morphPath(ui::ShapeLayer& shape, const ui::Path& path) {
    shape.add({.property = "path", .to = path, .duration = ui::Transaction::duration()}, "pathAnimation");
    shape.setPath(path);
}

}  // namespace quellan
