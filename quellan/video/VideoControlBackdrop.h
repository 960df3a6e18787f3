#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace ui {
class VisualEffectView;
}

namespace quellan {

// The dark blurred background of a video's controls, and the colors of the controls.
class VideoControlBackdrop : public ui::View {
public:
    explicit VideoControlBackdrop(const ui::Rect& frame = {});

    ui::View& contentView() const { return *contentView_; }

    void layoutSubviews() override;

    // Translucent colors for glyphs and tracks. Images must be templates to get the tint.
    static void applyPrimaryGlyphTint(ui::View& view);
    static void applyTrackTextColor(ui::View& label);
    static void applyUnfilledTrackColor(ui::View& track);
    static void applyFilledTrackColor(ui::View& track);

private:
    Ref<ui::VisualEffectView> glass_;  // null until the first layout
    Ref<ui::View> contentView_;
};

}  // namespace quellan
