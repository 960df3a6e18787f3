#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// A thin bar that shows how much of an episode was played.
class PlaybackProgressView : public ui::View {
public:
    static constexpr double progressHeight = 8;

    PlaybackProgressView();

    double playbackProgress() const { return playbackProgress_; }
    void setPlaybackProgress(double progress);  // 0…1

    ui::Size sizeThatFits(ui::Size available) override { return {available.width, progressHeight}; }
    void layoutSubviews() override;

private:
    const Ref<ui::View> progressView_ = make<ui::View>();
    double playbackProgress_ = 0.5;
};

}  // namespace quellan
