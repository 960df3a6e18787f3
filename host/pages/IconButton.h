#pragma once

#include "platform/controls/Control.h"
#include "platform/views/ImageView.h"

namespace host {

// A button with an icon in its center. The icon's size is independent of the button's frame, which receives the taps.
class IconButton : public ui::Control {
public:
    struct Icon {
        std::string_view imageName;  // name of an image in the host's bundle
        std::string accessibilityLabel;
    };

    IconButton(double side, Icon icon, std::function<void()> onTap);

    void setIcon(Icon icon);

    void layoutSubviews() override;
    void setHighlighted(bool highlighted) override;

private:
    const double side_;
    const ui::Ref<ui::ImageView> icon_;
};

}  // namespace host
