#pragma once

#include "platform/layers/Layer.h"

namespace ui {

// Shows the content behind it blurred, even while it or a superlayer fades or moves.
class BackdropLayer : public Layer {
public:
    const BackdropStyle& style() const { return style_; }
    void setStyle(const BackdropStyle& style);

protected:
    const BackdropStyle* backdrop() const override { return &style_; }

private:
    BackdropStyle style_;
};

}  // namespace ui
