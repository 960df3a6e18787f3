#pragma once

#include "platform/controls/Control.h"
#include "platform/views/ImageView.h"

namespace host {

// A picture that acts, as large as wanted, in the middle of a place for the finger.
class IconButton : public ui::Control {
public:
    struct Look {
        std::string_view picture;  // of the host
        std::string meaning;       // for those who cannot see it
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
