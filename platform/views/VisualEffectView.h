#pragma once

#include "platform/views/View.h"

namespace ui {

// Glass over what lies behind the view.
struct VisualEffect {
    double blurRadius = 0;
    double saturation = 1;
    std::optional<Color> tint;

    static const VisualEffect light, extraLight, regular;

    bool operator==(const VisualEffect&) const = default;
};

// Blurs what lies behind it, with a content view on top that is always as large as the view.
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
