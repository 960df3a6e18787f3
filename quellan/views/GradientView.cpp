#include "quellan/views/GradientView.h"

namespace quellan {

GradientView::GradientView(const ui::Rect& frame) : View(frame, make<ui::GradientLayer>()) {}

Ref<ui::GradientLayer> textFadeLayer(ui::Color backgroundColor) {
    auto layer = make<ui::GradientLayer>();
    layer->setColors({{backgroundColor.withAlpha(0), backgroundColor}});
    layer->setLocations({{0, 0.8}});
    layer->setStartPoint({0, 0.5});
    layer->setEndPoint({1, 0.5});
    return layer;
}

}  // namespace quellan
