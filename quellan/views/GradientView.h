#pragma once

#include "platform/layers/GradientLayer.h"
#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// A gradient that is placed like any other view.
class GradientView : public ui::View {
public:
    explicit GradientView(const ui::Rect& frame = {});

    ui::GradientLayer& gradientLayer() const { return static_cast<ui::GradientLayer&>(layer()); }
};

// Laid over the end of a text on this background, it lets the text fade out towards the right.
Ref<ui::GradientLayer> textFadeLayer(ui::Color backgroundColor);

}  // namespace quellan
