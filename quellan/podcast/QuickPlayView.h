#pragma once

#include <functional>

#include "platform/controls/Button.h"
#include "quellan/podcast/PlaybackStatusPresenter.h"

namespace velmora {
struct EpisodeOffer;
struct LibraryEpisodeLockup;
}  // namespace velmora

namespace quellan {

class DynamicTypeLabel;
class PlaybackStatusView;
class PageTraitEnvironment;

// A tile that plays an episode, or goes on with it, at one tap.
class QuickPlayView : public ui::View, public virtual PlaybackStatusViewProtocol {
public:
    // What stands below the title: how far the user has listened, or else how long the episode is; or its title.
    enum class SubtitleStyle { playProgress, eppisodeTitle };

    using TapHandler = std::function<void(ui::Button& sender)>;

    static double contentHeight(const PageTraitEnvironment& page);  // of both lines, the same for every episode

    explicit QuickPlayView(const ui::Rect& frame = {});

    void apply(const EpisodeOffer& episode);
    void apply(const LibraryEpisodeLockup& episode, SubtitleStyle style);

    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }
    PlaybackStatusView& progressView() const { return *progressView_; }
    ui::Button& playButton() const { return *playButton_; }
    ui::Button& contextActionButton() const { return *contextActionButton_; }
    bool playing() const { return playing_; }

    void setContextActionTapHandler(TapHandler handler);  // without one its button is hidden
    void setPlaybackActionHandler(std::function<void()> handler) { playbackActionHandler_ = std::move(handler); }

    void update(const EpisodePlayState& state) override;
    void layoutSubviews() override;

private:
    void showDuration(std::optional<double> seconds);

    const Ref<PlaybackStatusView> progressView_;
    const Ref<ui::Button> playButton_, contextActionButton_;
    const Ref<DynamicTypeLabel> titleLabel_, subtitleLabel_;
    Ref<PlaybackStatusPresenter> presenter_;
    SubtitleStyle style_ = SubtitleStyle::eppisodeTitle;
    bool playing_ = false;
    TapHandler contextActionTapHandler_;
    std::function<void()> playbackActionHandler_;
};

}  // namespace quellan
