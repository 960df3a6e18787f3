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

// A tile that starts or continues an episode by one tap.
class QuickPlayView : public ui::View, public virtual PlaybackStatusViewProtocol {
public:
    // The line below the title. playProgress: the play state or, for unplayed episodes, the duration.
    enum class SubtitleStyle { playProgress, eppisodeTitle };

    using TapHandler = std::function<void(ui::Button& sender)>;

    // Includes both lines of text, so that all tiles have the same height.
    static double contentHeight(const PageTraitEnvironment& page);

    explicit QuickPlayView(const ui::Rect& frame = {});

    void apply(const EpisodeOffer& episode);
    void apply(const LibraryEpisodeLockup& episode, SubtitleStyle style);

    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }
    PlaybackStatusView& progressView() const { return *progressView_; }
    ui::Button& playButton() const { return *playButton_; }
    ui::Button& contextActionButton() const { return *contextActionButton_; }
    bool playing() const { return playing_; }

    void setContextActionTapHandler(TapHandler handler);  // null: the button is hidden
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
