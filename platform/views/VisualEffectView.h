#pragma once

#include "platform/views/View.h"

namespace ui {

// Parameters of a blurred background.
struct VisualEffect {
    double blurRadius = 0;
    double saturation = 1;
    std::optional<Color> tint;

    static const VisualEffect light, extraLight, regular;

    bool operator==(const VisualEffect&) const = default;
};

// Blurs the content behind the view. Add subviews to contentView(), which is as large as the view.
class VisualEffectView : public View {
public:
    explicit VisualEffectView(std::optional<VisualEffect> effect = {});

    std::optional<VisualEffect> effect() const { return effect_; }
    void setEffect(std::optional<VisualEffect> effect);
    View& contentView() const { return *contentView_; }

private:
    std::optional<VisualEffect> effect_;
    Ref<View> contentView_;
};

}  // namespace ui
