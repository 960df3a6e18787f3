#pragma once

#include "platform/controls/Control.h"

namespace ui {

// On or off.
class Switch : public Control {
public:
    Switch();

    bool isOn() const { return isOn_; }
    void setOn(bool on, bool animated = false);

    Size sizeThatFits(Size available) override;
    Size intrinsicContentSize() override;
    void layoutSubviews() override;
    void tintColorDidChange() override;

protected:
    void endTracking(Touch* touch) override;

private:
    bool isOn_ = false;
    Ref<View> track_;
    Ref<View> knob_;
};

}  // namespace ui
