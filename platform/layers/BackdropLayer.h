#pragma once

#include "platform/layers/Layer.h"

namespace ui {

// Shows the content behind it blurred, even while it or a superlayer fades or moves.
class BackdropLayer : public Layer {
public:
    const BackdropLook& look() const { return style_; }
    void setLook(const BackdropLook& style);

protected:
    const BackdropLook* backdrop() const override { return &style_; }

private:
    BackdropLook style_;
};

}  // namespace ui
