#pragma once

#include <functional>

#include "platform/controls/Control.h"
#include "quellan/Kit.h"

namespace ui {
class ImageView;
}

namespace quellan {

class VideoControlBackdrop;

enum class VideoControlButtonType {
    smallPlay,
    largePlay,
    smallPause,
    audioOn,
    audioOff,
    enterFullScreen,
    exitFullScreen
};
constexpr auto lastVideoControlButtonType = VideoControlButtonType::exitFullScreen;

enum class VideoControlButtonStyle {
    inlineVideo,
    fullScreen,  // larger, except for play and pause
    glyphOnly    // without a backdrop
};

// A button with a glyph over a video. If it has a second glyph, each tap toggles between them.
class VideoControlButton : public ui::Control {
public:
    explicit VideoControlButton(VideoControlButtonType type, std::optional<VideoControlButtonType> selectedType = {},
                                VideoControlButtonStyle style = VideoControlButtonStyle::inlineVideo);

    // Also called if the selection is set to the same value.
    void setSelectionHandler(std::function<void(bool isSelected)> handler) { selectionHandler_ = std::move(handler); }

    void setSelected(bool selected) override;
    ui::Size sizeThatFits(ui::Size available) override;  // independent of `available`
    void layoutSubviews() override;

private:
    Ref<ui::ImageView> addGlyph(VideoControlButtonType type);

    VideoControlButtonType type_;
    VideoControlButtonStyle style_;
    Ref<VideoControlBackdrop> backdrop_;  // null for glyphOnly
    Ref<ui::ImageView> selectedGlyph_;    // null without a second type
    Ref<ui::ImageView> glyph_;
    std::function<void(bool)> selectionHandler_;
};

}  // namespace quellan
