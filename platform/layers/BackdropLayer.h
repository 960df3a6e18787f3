#pragma once

#include "platform/layers/Layer.h"

namespace ui {

// Glass: shows what lies behind it, blurred, also while it or a layer around it fades or moves.
class BackdropLayer : public Layer {
public:
    const BackdropLook& look() const { return look_; }
    void setLook(const BackdropLook& look);

protected:
    const BackdropLook* backdrop() const override { return &look_; }

private:
    BackdropLook look_;
};

}  // namespace ui
