#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace ui {
class VisualEffectView;
}

namespace quellan {

// The dark glass under the controls of a video, and the colours of what lies on it.
class VideoControlBackdrop : public ui::View {
public:
    explicit VideoControlBackdrop(const ui::Rect& frame = {});

    ui::View& contentView() const { return *contentView_; }

    void layoutSubviews() override;

    // They let the glass shine through. Images follow the tint only as templates.
    static void applyPrimaryGlyphTint(ui::View& view);
    static void applyTrackTextColor(ui::View& label);
    static void applyUnfilledTrackColor(ui::View& track);
    static void applyFilledTrackColor(ui::View& track);

private:
    Ref<ui::VisualEffectView> glass_;  // from the first layout on
    Ref<ui::View> contentView_;
};

}  // namespace quellan
