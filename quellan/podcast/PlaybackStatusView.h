#pragma once

#include <functional>

#include "platform/views/View.h"
#include "quellan/podcast/PlayState.h"
#include "quellan/podcast/PlaybackStatusPresenter.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace ui {
class ImageView;
}

namespace quellan {

class DynamicTypeLabel;
class PlaybackProgressView;

// Shows how far the user has listened to an episode, on one line: a bar with the remaining time, or the date when it
// was played. Empty for unplayed episodes.
class PlaybackStatusView : public ui::View, public virtual PlaybackStatusViewProtocol {
public:
    // The height that sizeThatFits() returns for this state.
    static double height(const PageTraitEnvironment& page, const EpisodePlayState& state);
    static std::string playedText(std::optional<ui::Date> date);

    PlaybackStatusView();

    // Shows the state of this episode and follows its changes.
    void apply(const EpisodeLockup& episode);
    void apply(const TolmId& episode);

    const PlayState& playState() const { return playState_; }
    void setPlayStateChangeHanlder(std::function<void()> handler) {  // called when the size may have changed
        playStateChangeHanlder_ = std::move(handler);
    }

    void update(const EpisodePlayState& state) override;
    ui::Size sizeThatFits(ui::Size available) override;
    double firstBaselineFromTop() override;
    void layoutSubviews() override;

private:
    void applyPlayState();

    const Ref<PlaybackProgressView> progressView_;
    const Ref<DynamicTypeLabel> playedDateLabel_, timeRemainingLabel_;
    const Ref<ui::ImageView> playedImage_;
    Ref<PlaybackStatusPresenter> presenter_;
    std::function<void()> playStateChangeHanlder_;
    PlayState playState_;
};

}  // namespace quellan
