#pragma once

#include "quellan/views/RoundedCornerView.h"
#include "quellan/views/Shadow.h"

namespace quellan {

// Draws a shadow for the rounded view in front of this one. The background color fills the same shape.
class ShadowView : public ui::View {
public:
    explicit ShadowView(const ui::Rect& frame = {}) : View(frame) {}

    const Corner& corner() const { return corner_; }
    void setCorner(double radius, CornerStyle style);
    const std::optional<Shadow>& shadow() const { return shadow_; }
    void setShadow(const std::optional<Shadow>& shadow);

    void layoutSubviews() override;
    bool animates(std::string_view property) const override { return property == "shadowPath"; }

private:
    Corner corner_;
    std::optional<Shadow> shadow_;
};

}  // namespace quellan
