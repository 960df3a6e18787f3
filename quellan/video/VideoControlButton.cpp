/*
 * Shows one or two glyphs over an optional backdrop and reports its selection to a handler. Taps
 * and callers both go through setSelected(), which cross-fades the glyphs and then calls the
 * handler. The look table gives the button's size by type and style, and layoutSubviews() measures
 * the actual bounds against that size to scale the glyphs.
 */
#include "quellan/video/VideoControlButton.h"

#include <algorithm>

#include "platform/base/EnumTable.h"
#include "platform/layers/Animation.h"
#include "platform/views/ImageView.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/video/VideoControlBackdrop.h"

namespace quellan {

namespace {

struct ButtonLook {
    const char* image;
    ui::Size size, fullScreenSize;
};

const ButtonLook& look(VideoControlButtonType type) {
    using Type = VideoControlButtonType;
    // The sizes are those of the button; a glyph has the size of its image. A new type needs an
    // entry here.
    static constexpr ui::EnumTable<ButtonLook, lastVideoControlButtonType> looks({
        {Type::smallPlay, {"SmallPlayGlyph", {31, 31}, {31, 31}}},
        {Type::largePlay, {"LargePlayGlyph", {60, 60}, {60, 60}}},
        {Type::smallPause, {"SmallPauseGlyph", {31, 31}, {31, 31}}},
        {Type::audioOn, {"AudioControlOn", {45, 25}, {60, 47}}},
        {Type::audioOff, {"AudioControlOff", {45, 25}, {60, 47}}},
        {Type::enterFullScreen, {"EnterFullScreen", {45, 25}, {60, 47}}},
        {Type::exitFullScreen, {"ExitFullScreen", {45, 25}, {60, 47}}},
    });
    return looks[type];
}

}  // namespace

VideoControlButton::VideoControlButton(VideoControlButtonType type, std::optional<VideoControlButtonType> selectedType,
                                       VideoControlButtonStyle style)
    : type_(type), style_(style) {
    // With 10 more points on each side, a 45 x 25 button takes touches in 65 x 45.
    setTouchOutsideMargin({10, 10, 10, 10});
    if (style != VideoControlButtonStyle::glyphOnly) {
        backdrop_ = make<VideoControlBackdrop>();
        // The backdrop covers the button and would otherwise take its touches.
        backdrop_->setUserInteractionEnabled(false);
        addSubview(backdrop_);
    }
    // Added before the main glyph and thus below it, and transparent because the button starts
    // unselected.
    if (selectedType) {
        selectedGlyph_ = addGlyph(*selectedType);
        selectedGlyph_->setAlpha(0);
    }
    glyph_ = addGlyph(type);
    addTarget(this, ui::ControlEvent::touchUpInside,
              [](ui::Control& button) { button.setSelected(!button.isSelected()); });
}

Ref<ui::ImageView> VideoControlButton::addGlyph(VideoControlButtonType type) {
    auto glyph = make<ui::ImageView>(bundleImage(look(type).image)->asTemplate());
    VideoControlBackdrop::applyPrimaryGlyphTint(*glyph);
    (backdrop_ ? backdrop_->contentView() : *this).addSubview(glyph);
    return glyph;
}

void VideoControlButton::setSelected(bool selected) {
    Control::setSelected(selected);
    if (selectedGlyph_) {
        ui::animate(0.2, [&] {
            glyph_->setAlpha(selected ? 0 : 1);
            selectedGlyph_->setAlpha(selected ? 1 : 0);
        });
    }
    // Calls a copy, so that the handler may replace itself while it runs.
    if (auto handler = selectionHandler_) handler(selected);
}

ui::Size VideoControlButton::sizeThatFits(ui::Size) {
    switch (style_) {
        case VideoControlButtonStyle::inlineVideo:
            return look(type_).size;
        case VideoControlButtonStyle::fullScreen:
            return look(type_).fullScreenSize;
        case VideoControlButtonStyle::glyphOnly:
            // Without a backdrop the first glyph alone sets the size, even if the second one is
            // larger.
            return glyph_->image()->size();
    }
    return {};
}

void VideoControlButton::layoutSubviews() {
    ui::Size size = bounds().size();
    if (backdrop_) backdrop_->setFrame(bounds());
    // Both glyphs have the same origin, so that their common parts don't move during the cross-fade. They shrink if the
    // button is smaller than its normal size.
    double scale = std::min(size.height / sizeThatFits(size).height, 1.0);
    // A missing second glyph counts as 0 x 0 and so has no influence on the common origin. For an
    // inline button of normal height 25 that is laid out 20 high, the scale is 0.8 and an image 10
    // high is drawn 8 high.
    auto sizeOf = [scale](const Ref<ui::ImageView>& view) {
        ui::Size image = view ? view->image()->size() : ui::Size{};
        return ui::Size{image.width * scale, image.height * scale};
    };
    ui::Size glyph = sizeOf(glyph_), selected = sizeOf(selectedGlyph_);
    // The wider glyph is centered and the other starts at the same x: with widths of 20 and 26 in
    // a 45 wide button, both start at 9.5. Vertically each is centered on its own.
    double x = (size.width - std::max(glyph.width, selected.width)) / 2;
    glyph_->setFrame({x, (size.height - glyph.height) / 2, glyph.width, glyph.height});
    if (selectedGlyph_) {
        selectedGlyph_->setFrame({x, (size.height - selected.height) / 2, selected.width, selected.height});
    }
}

}  // namespace quellan
