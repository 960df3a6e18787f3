#pragma once

#include "platform/controls/Control.h"

namespace ui {

// Switches between on and off, by a tap or by dragging to one side.
class Switch : public Control {
public:
    Switch();

    bool isOn() const { return isOn_; }
    void setOn(bool on, bool animated = false);

    void setEnabled(bool enabled) override;
    void setHighlighted(bool highlighted) override;
    Size sizeThatFits(Size available) override;
    Size intrinsicContentSize() override;
    void layoutSubviews() override;
    void tintColorDidChange() override;

protected:
    void endTracking(Touch* touch) override;

private:
    void showState();
    void showStateAnimated();

    bool isOn_ = false;
    Ref<View> track_;
    Ref<View> knob_;
};

}  // namespace ui
