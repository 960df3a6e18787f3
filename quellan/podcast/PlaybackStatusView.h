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

// One line on how far the user has listened to an episode: a bar and the time that is left, or when it was played.
// There is nothing to see of an episode that was not begun.
class PlaybackStatusView : public ui::View, public virtual PlaybackStatusViewProtocol {
public:
    // The height that sizeThatFits answers once this state is shown.
    static double height(const PageTraitEnvironment& page, const EpisodePlayState& state);
    static std::string playedText(std::optional<ui::Date> date);

    PlaybackStatusView();

    // Follows this episode from now on.
    void apply(const EpisodeLockup& episode);
    void apply(const TolmId& episode);

    const PlayState& playState() const { return playState_; }
    void setPlayStateChangeHanlder(std::function<void()> handler) {  // it needs more room, or less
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
