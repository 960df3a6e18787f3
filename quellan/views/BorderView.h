#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// Draws a border over another view. Ignores touches.
class BorderView : public ui::View {
public:
    explicit BorderView(const ui::Rect& frame = {});

    std::optional<ui::Color> borderColor() const { return layer().borderColor(); }
    void setBorderColor(std::optional<ui::Color> color) { layer().setBorderColor(color); }
    double borderWidth() const { return layer().borderWidth(); }
    void setBorderWidth(double width) { layer().setBorderWidth(width); }
    ui::Corners roundedCorners() const { return layer().maskedCorners(); }
    void setRoundedCorners(ui::Corners corners) { layer().setMaskedCorners(corners); }

    // Background and clipping are not supported: the setters only log an error.
    std::optional<ui::Color> backgroundColor() const override { return ui::Color::clear(); }
    void setBackgroundColor(std::optional<ui::Color> color) override;
    bool clipsToBounds() const override { return false; }
    void setClipsToBounds(bool clips) override;
};

}  // namespace quellan
