/*
 * Draws the rounded, blurred panel behind video controls and colors what lies on it. The blur view
 * is made by the first layout and put below contentView_, to which owners add their glyphs. Each
 * layout then picks the corners by size and stretches both views over the bounds. The static
 * methods change only the view passed to them, so they also serve controls without a backdrop.
 */
#include "quellan/video/VideoControlBackdrop.h"

#include "platform/graphics/Pixels.h"
#include "platform/graphics/Screen.h"
#include "platform/text/Label.h"
#include "platform/views/VisualEffectView.h"
#include "quellan/views/RoundedCornerView.h"

namespace quellan {

namespace {

constexpr ui::Color darkTint = ui::Color::black().withAlpha(0.55);
constexpr ui::Color lightTint = ui::Color::white(1, 0.14);

Ref<ui::VisualEffectView> makeGlass() {
    constexpr double blurRadius = 17.5, saturation = 1.8;
    // At a screen scale of 2, 17.5 points are already 35 whole pixels; other scales may need the
    // rounding.
    double wholePixels = ui::pixelRounded(blurRadius, ui::Screen::main().scale());
    auto glass = make<ui::VisualEffectView>(ui::VisualEffect{wholePixels, saturation, {}});
    glass->setUserInteractionEnabled(false);
    // The order counts: the light pane is added last and lies over the dark one.
    for (ui::Color tint : {darkTint, lightTint}) {
        auto pane = make<ui::View>();
        pane->setBackgroundColor(tint);
        pane->setAutoresizing({true, true});
        glass->contentView().addSubview(pane);
    }
    return glass;
}

void tint(ui::View& view, ui::Color color) {
    if (auto label = ui::as<ui::Label>(Ref<ui::View>(view))) label->setTextColor(color);
    view.setTintColor(color);
    // Adds the translucent white to the colors below, so that glyphs brighten the blurred video.
    view.layer().setBlendMode(ui::BlendMode::plusLighter);
}

void fill(ui::View& view, ui::Color color) {
    view.setBackgroundColor(color);
    view.layer().setBlendMode(ui::BlendMode::plusLighter);
}

}  // namespace

VideoControlBackdrop::VideoControlBackdrop(const ui::Rect& frame) : View(frame), contentView_(make<ui::View>(frame)) {
    View::setClipsToBounds(true);
    addSubview(contentView_);
}

void VideoControlBackdrop::layoutSubviews() {
    ui::Size size = bounds().size();
    // A 60 x 60 button becomes a circle with radius 30, while 60 x 47 gets a radius of 16 and 45 x
    // 25 one of 8.
    if (size.width == size.height) {
        roundCorners(*this, size.width / 2, CornerStyle::arc);
    } else {
        roundCorners(*this, size.height > 40 ? 16 : 8, CornerStyle::continuous);
    }
    if (!glass_) {
        glass_ = makeGlass();
        insertSubview(glass_, 0);
    }
    glass_->setFrame(bounds());
    contentView_->setFrame(bounds());
}

void VideoControlBackdrop::applyPrimaryGlyphTint(ui::View& view) { tint(view, ui::Color::white(1, 0.75)); }

void VideoControlBackdrop::applyTrackTextColor(ui::View& label) { tint(label, ui::Color::white(1, 0.45)); }

void VideoControlBackdrop::applyUnfilledTrackColor(ui::View& track) { fill(track, ui::Color::white(1, 0.1)); }

void VideoControlBackdrop::applyFilledTrackColor(ui::View& track) { fill(track, ui::Color::white(1, 0.35)); }

}  // namespace quellan
