/*
 * Shows an episode as a play button, a title, a second line and a button for further actions. An
 * apply() call stores the style, fills the second line and binds a PlaybackStatusPresenter; the
 * play states then arrive in update(), which sets the title and icon and chooses between subtitle
 * and progress view. These two share one place, so layoutSubviews() positions only the one that is
 * visible. Taps are passed to handlers that the owner sets.
 */
#include "quellan/podcast/QuickPlayView.h"

#include <algorithm>
#include <cmath>

#include "kit/base/Localization.h"
#include "kit/base/LocalizedString.h"
#include "kit/models/LibraryLockups.h"
#include "kit/models/Podcast.h"
#include "quellan/podcast/ContextActionButton.h"
#include "quellan/podcast/PlaybackStatusView.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr ui::Size playButtonSize{28, 28};
constexpr double horizontalSpacing = 12;
// The distance grows with the user's text size, as the fonts do, so that the lines don't collide.
constexpr Dimension secondLineBaselineSpacing{20, ui::TextStyle::subheadline};  // from the title's baseline

// A font's descender is negative: -4 gives a distance of 4.
double offsetFromLastBaselineToBottom(const ui::Font& font) { return -font.descender(); }

Ref<DynamicTypeLabel> makeLabel(const FontUseCase& useCase, ui::Color color) {
    auto label = make<DynamicTypeLabel>(useCase);
    label->setTextAlignment(ui::TextAlignment::left);  // the play button is on the left in right-to-left languages, too
    label->setTextColor(color);
    return label;
}

Ref<ui::Image> playImage(bool isPlaying) {
    auto asset = isPlaying ? AssetIdentifier::quickPauseButtonIcon : AssetIdentifier::quickPlayButtonIcon;
    // A template image takes the tint color of the button instead of its own colors.
    return imageFor(asset)->asTemplate();
}

// The title says what a tap will do, or that the episode is playing.
std::string_view titleFor(const EpisodePlayState& state, bool isPlaying) {
    // A paused episode isn't playing, so it goes on to the test for a partly played state.
    if (isPlaying) return "QUICK_PLAY_TITLE_PLAYING";
    bool isBegun = std::holds_alternative<PlayState::Partial>(PlayState(state).value);
    return isBegun ? "QUICK_PLAY_TITLE_CONTINUE_LISTENING" : "QUICK_PLAY_TITLE_PLAY";
}

}  // namespace

// Computed from the fonts alone, so lists can size tiles before a view exists. An ascender of
// 16.2, a spacing of 20 and a descender of -3.4 add up to 39.6, which becomes 40.
double QuickPlayView::contentHeight(const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    return std::ceil(FontUseCase::quickPlayTitle.font(traits).ascender() + secondLineBaselineSpacing.value(traits) +
                     offsetFromLastBaselineToBottom(FontUseCase::quickPlaySubtitle.font(traits)));
}

QuickPlayView::QuickPlayView(const ui::Rect& frame)
    : View(frame),
      progressView_(make<PlaybackStatusView>()),
      playButton_(make<ui::Button>()),
      contextActionButton_(makeContextActionButton()),
      titleLabel_(makeLabel(FontUseCase::quickPlayTitle, Theme::blackColor)),
      subtitleLabel_(makeLabel(FontUseCase::quickPlaySubtitle, Theme::halfTransparentBlackColor)) {
    addSubviews({titleLabel_, subtitleLabel_, contextActionButton_, playButton_, progressView_});
    playButton_->setImage(playImage(false));
    playButton_->addTarget(this, ui::ControlEvent::touchUpInside, [this](ui::Control&) {
        // The handler is copied before the call, so it stays alive while it runs even if it leads
        // to a new handler being set. Without a handler the tap does nothing.
        if (auto handler = playbackActionHandler_) handler();
    });
    contextActionButton_->addTarget(this, ui::ControlEvent::touchUpInside, [this](ui::Control&) {
        if (auto handler = contextActionTapHandler_) handler(*contextActionButton_);
    });
}

void QuickPlayView::setContextActionTapHandler(TapHandler handler) {
    contextActionTapHandler_ = std::move(handler);
    // Tests the member, because the parameter has been moved from.
    contextActionButton_->setHidden(!contextActionTapHandler_);
}

// Episode.

void QuickPlayView::apply(const EpisodeOffer& episode) {
    // update() reads style_, so it has to be set before the presenter is bound to this view.
    style_ = SubtitleStyle::playProgress;
    showDuration(episode.duration);
    progressView_->apply(episode.tolmId);
    // Replaces the presenter of the episode that the tile showed before, which matters when a cell
    // is reused.
    presenter_ = PlaybackStatusPresenter::bind(episode.tolmId, *this);
}

void QuickPlayView::apply(const LibraryEpisodeLockup& episode, SubtitleStyle style) {
    style_ = style;
    // In the other style the progress view isn't filled, and update() keeps it hidden.
    if (style == SubtitleStyle::playProgress) {
        showDuration(episode.duration);
        progressView_->apply(episode);
    } else {
        subtitleLabel_->setText(episode.title);
    }
    presenter_ = PlaybackStatusPresenter::bind(playStateId(episode), *this);
}

void QuickPlayView::showDuration(std::optional<double> seconds) {
    // Missing, zero and negative durations clear the text, so that a reused tile doesn't keep the
    // duration of another episode.
    bool isKnown = seconds && *seconds > std::numeric_limits<float>::epsilon();
    subtitleLabel_->setText(isKnown ? Localization::duration(*seconds) : std::nullopt);
}

void QuickPlayView::update(const EpisodePlayState& state) {
    auto* current = std::get_if<EpisodePlayState::Current>(&state.value);
    // True only for the current episode while it isn't paused.
    playing_ = current && !current->isPaused;
    std::string title = localizedString(titleFor(state, playing_));
    titleLabel_->setText(title);
    // The button has only an icon, so it borrows the title for screen readers.
    playButton_->setAccessibilityLabel(title);
    playButton_->setImage(playImage(playing_));
    // An unplayed episode has no progress to show, so its duration stays visible.
    bool showsProgress = style_ == SubtitleStyle::playProgress && !PlayState(state).isUnplayed();
    subtitleLabel_->setHidden(showsProgress);
    progressView_->setHidden(!showsProgress);
    // The other second line may have become visible, and its frame is set only during layout.
    setNeedsLayout();
}

// Layout. Not mirrored in right-to-left languages.

void QuickPlayView::layoutSubviews() {
    ui::Size size = bounds().size(), more = contextActionButton_->sizeThatFits(size);
    more = {std::ceil(more.width), std::ceil(more.height)};
    contextActionButton_->setFrame({{size.width - more.width, (size.height - more.height) / 2}, more});
    playButton_->setFrame({{0, (size.height - playButtonSize.height) / 2}, playButtonSize});

    double x = playButtonSize.width + horizontalSpacing;
    // With a width of 320 and an action button 24 wide, the text starts at 40 and gets 320 - 24 -
    // 12 - 40 = 244. Very narrow tiles get 0 instead of a negative width. The action button's
    // width is reserved even while it is hidden.
    double width = std::max(size.width - more.width - horizontalSpacing - x, 0.0);
    auto heightOf = [&](ui::View& line) { return std::ceil(line.sizeThatFits({width, ui::unlimited}).height); };
    titleLabel_->setFrame({x, 0, width, heightOf(*titleLabel_)});

    ui::View& secondLine = subtitleLabel_->isHidden() ? static_cast<ui::View&>(*progressView_) : *subtitleLabel_;
    // Aligns baselines, not frames. A title 20 high with a descent of 4 has its baseline at 16; a
    // spacing of 20 puts the next one at 36, so a line whose first baseline is 12 below its top
    // starts at 24.
    double baseline = titleLabel_->frame().maxY() - offsetFromLastBaselineToBottom(titleLabel_->font()) +
                      secondLineBaselineSpacing.value(traitCollection());
    secondLine.setFrame({x, baseline - secondLine.firstBaselineFromTop(), width, heightOf(secondLine)});
}

}  // namespace quellan
