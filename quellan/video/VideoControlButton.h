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
    fullScreen,  // larger
    glyphOnly    // on a backdrop that is there already
};

// A glyph over a video. With a second one, each tap changes between the two.
class VideoControlButton : public ui::Control {
public:
    explicit VideoControlButton(VideoControlButtonType type, std::optional<VideoControlButtonType> selectedType = {},
                                VideoControlButtonStyle style = VideoControlButtonStyle::inlineVideo);

    // Also called when the selection is set to what it was.
    void setSelectionHandler(std::function<void(bool isSelected)> handler) { selectionHandler_ = std::move(handler); }

    void setSelected(bool selected) override;
    ui::Size sizeThatFits(ui::Size available) override;  // its own size, whatever is offered
    void layoutSubviews() override;

private:
    Ref<ui::ImageView> addGlyph(VideoControlButtonType type);

    VideoControlButtonType type_;
    VideoControlButtonStyle style_;
    Ref<VideoControlBackdrop> backdrop_;  // none under a glyph alone
    Ref<ui::ImageView> selectedGlyph_;    // none without a second type
    Ref<ui::ImageView> glyph_;
    std::function<void(bool)> selectionHandler_;
};

}  // namespace quellan
