#pragma once

#include "platform/controls/Control.h"
#include "platform/views/ImageView.h"

namespace host {

// A button with an icon in its center. The icon's size is independent of the button's frame, which receives the taps.
class IconButton : public ui::Control {
public:
    struct Look {
        std::string_view picture;  // name of an image in the host's bundle
        std::string meaning;       // accessibility label
    };

    IconButton(double side, Look look, std::function<void()> onTap);

    void setLook(Look look);

    void layoutSubviews() override;
    void setHighlighted(bool highlighted) override;

private:
    const double side_;
    const ui::Ref<ui::ImageView> icon_;
};

}  // namespace host
