#pragma once

#include "platform/layers/GradientLayer.h"
#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// A view with a gradient.
class GradientView : public ui::View {
public:
    explicit GradientView(const ui::Rect& frame = {});

    ui::GradientLayer& gradientLayer() const { return static_cast<ui::GradientLayer&>(layer()); }
};

// A gradient to put over the end of a text on this background, so that the text fades out towards the right.
Ref<ui::GradientLayer> textFadeLayer(ui::Color backgroundColor);

}  // namespace quellan
