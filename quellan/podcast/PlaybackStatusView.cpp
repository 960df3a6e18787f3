/*
 * Shows the play state of an episode on one line, and measures that line with or without a view.
 * apply() binds a presenter, which calls update() at once and after later changes; update()
 * converts the state, applyPlayState() fills and hides the subviews, and layoutSubviews() places
 * them whether they are hidden or not. The static height() and sizeThatFits() share heightOf(), so
 * rows measured in advance fit the view.
 */
#include "quellan/podcast/PlaybackStatusView.h"

#include <algorithm>
#include <cmath>

#include "kit/base/Localization.h"
#include "kit/base/LocalizedString.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/views/ImageView.h"
#include "quellan/podcast/PlaybackProgressView.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr Dimension progressBarHeight{8, ui::TextStyle::subheadline2};
constexpr Dimension playedIconSize{16, ui::TextStyle::subheadline2};
constexpr Dimension playedIconSpacing{2, ui::TextStyle::subheadline2};
constexpr double progressTrailingSpacing = 12;

ui::Font statusFont() { return FontUseCase::playbackStatus.font(ui::systemTextTraits()); }

double heightOf(const PlayState& state, const ui::TraitCollection& traits) {
    if (state.isUnplayed()) return 0;
    double text = std::ceil(statusFont().lineHeight());
    bool hasIcon = std::holds_alternative<PlayState::Played>(state.value);
    return hasIcon ? std::max(text, playedIconSize.value(traits)) : text;
}

Ref<DynamicTypeLabel> makeStatusLabel() {
    auto label = make<DynamicTypeLabel>(FontUseCase::playbackStatus);
    label->setTextColor(Theme::halfTransparentBlackColor);
    label->setTextAlignment(ui::TextAlignment::left);  // icon and bar are on the left in right-to-left languages, too
    return label;
}

}  // namespace

PlaybackStatusView::PlaybackStatusView()
    : progressView_(make<PlaybackProgressView>()),
      playedDateLabel_(makeStatusLabel()),
      timeRemainingLabel_(makeStatusLabel()),
      playedImage_(
          make<ui::ImageView>(imageFor(AssetIdentifier::episodePlayedIcon)->tinted(Theme::halfTransparentBlackColor))) {
    addSubviews({progressView_, playedDateLabel_, playedImage_, timeRemainingLabel_});
    playedImage_->setHidden(true);
    // An unplayed state has a height of 0, while the subviews keep frames with a height; clipping
    // keeps them from showing.
    setClipsToBounds(true);
}

// Measuring.

double PlaybackStatusView::height(const PageTraitEnvironment& page, const EpisodePlayState& state) {
    return heightOf(PlayState(state), page.traitCollection());
}

ui::Size PlaybackStatusView::sizeThatFits(ui::Size available) {
    double width = playState_.isUnplayed() ? available.width : std::ceil(available.width);
    return {width, heightOf(playState_, traitCollection())};
}

double PlaybackStatusView::firstBaselineFromTop() { return statusFont().ascender(); }

// State.

void PlaybackStatusView::apply(const EpisodeLockup& episode) {
    // Replacing the presenter ends the updates for the former episode. bind() has already called
    // update() by the time of the assignment, so playState_ is current when apply() returns.
    presenter_ = PlaybackStatusPresenter::bind(playStateId(episode), *this);
    setNeedsLayout();
}

void PlaybackStatusView::apply(const TolmId& episode) { presenter_ = PlaybackStatusPresenter::bind(episode, *this); }

void PlaybackStatusView::update(const EpisodePlayState& state) {
    // Read before playState_ is overwritten. Progress from 0.2 to 0.3 keeps the same kind of state
    // and thus the height; finishing the episode changes the kind, so the owner has to measure
    // again.
    size_t former = playState_.value.index();
    playState_ = PlayState(state);
    applyPlayState();
    if (playState_.value.index() == former) return;
    invalidateIntrinsicContentSize();
    // Called through a copy, so the handler may replace or clear itself while it runs.
    if (auto handler = playStateChangeHanlder_) handler();
}

void PlaybackStatusView::applyPlayState() {
    auto* partial = std::get_if<PlayState::Partial>(&playState_.value);
    auto* played = std::get_if<PlayState::Played>(&playState_.value);
    progressView_->setHidden(!partial);
    timeRemainingLabel_->setHidden(!partial);
    playedImage_->setHidden(!played);
    playedDateLabel_->setHidden(!played);
    if (partial) {
        // A wrong duration can lead to a progress such as 1.2, which becomes 1 here. NaN needs its
        // own check, because std::clamp() would let it through.
        double progress = std::isnan(partial->progress) ? 0 : std::clamp(partial->progress, 0.0, 1.0);
        progressView_->setPlaybackProgress(progress);
        timeRemainingLabel_->setText(Localization::remainingTime(partial->remaining));
    }
    if (played) playedDateLabel_->setText(playedText(played->at));
    setNeedsLayout();
}

std::string PlaybackStatusView::playedText(std::optional<ui::Date> date) {
    auto day = Localization::playedDate(date);
    if (!day) return localizedString("EPISODE_PLAYED");
    // Dereferencing `date` relies on playedDate() having returned no day for a missing date.
    return localizedString(date->isLessThanWeekOld() ? "EPISODE_PLAYED_ON_DAY_FORMAT" : "EPISODE_PLAYED_ON_DATE_FORMAT",
                           *day);
}

// Layout.

void PlaybackStatusView::layoutSubviews() {
    ui::TraitCollection traits = traitCollection();
    ui::Size size = bounds().size();
    double middle = std::ceil(size.height / 2);

    // The time gets the width it needs, and the bar gets the rest: of 200 points, a time of 60.4
    // takes 61, which leaves 200 - 61 - 12 = 127 for the bar. In a narrow view the bar shrinks to
    // 0 rather than to a negative width.
    double textWidth = timeRemainingLabel_->sizeThatFits({size.width, ui::unlimited}).width;
    textWidth = std::ceil(std::min(textWidth, size.width));
    double barHeight = std::floor(progressBarHeight.value(traits));
    progressView_->setFrame({0, middle - std::floor(barHeight / 2),
                             std::max(size.width - textWidth - progressTrailingSpacing, 0.0), barHeight});
    timeRemainingLabel_->setFrame({size.width - textWidth, 0, textWidth, size.height});

    double icon = playedIconSize.value(traits);
    playedImage_->setFrame({0, 0, icon, icon});
    // Rounding can move the icon: one of 17 points is centered at 9 and ends at 17.5. The label
    // therefore starts from the icon's actual edge.
    playedImage_->setCenter({std::ceil(icon / 2), middle});
    double spacing = std::floor(playedIconSpacing.value(traits));
    playedDateLabel_->setFrame({playedImage_->frame().maxX() + spacing, 0, size.width - icon - spacing, size.height});
}

}  // namespace quellan
