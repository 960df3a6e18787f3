/*
 * Shows what the player is playing and closes when it has no episode left. Each change in the
 * player runs showPlayer(), which updates the times and the progress, and calls showEpisode() only
 * for a new episode. Layout works from the outside in: the top buttons lie in the corners, the
 * controls stack up from the bottom, and the cover takes the space between.
 */
#include "host/pages/NowPlayingPage.h"

#include <cmath>

#include "platform/base/Text.h"
#include "platform/graphics/Pixels.h"

namespace host {

using namespace ui;
using quellan::DynamicTypeLabel;
using quellan::FontUseCase;
using quellan::Theme;

namespace {

// touchSide is the least height or width that the page gives to what can be tapped.
constexpr double margin = 32, gap = 16, touchSide = 44;

Ref<DynamicTypeLabel> makeTime() {
    auto time = ui::make<DynamicTypeLabel>(FontUseCase::standardFootnote, 1, LineBreak::clip);
    time->setTextColor(Theme::halfTransparentBlackColor);
    return time;
}

// "05:09", and "1:05:09" from an hour on.
std::string timeText(double seconds) {
    constexpr double hour = 3600;
    // 3909 seconds are 1 full hour and a rest of 309, which gives "1:" and "05:09".
    double hours = std::floor(seconds / hour);
    std::string rest = clockText(seconds - hours * hour).value_or("");
    return hours > 0 ? fixedText(hours, 0) + ":" + rest : rest;
}

}  // namespace

// The handlers read shownEpisode_ when they are tapped. It is still null here, and is set by
// showPlayer() while the view loads.
NowPlayingPage::NowPlayingPage(EpisodeController& episodes)
    : episodes_(episodes),
      player_(episodes.player()),
      closeButton_(
          ui::make<IconButton>(24, IconButton::Icon{"PlayerClose", "Close"}, [this] { dismissAnimated(true); })),
      moreButton_(ui::make<IconButton>(32, IconButton::Icon{"MoreButton-Large", "More"},
                                       [this] { episodes_->showAllActions(*shownEpisode_, *moreButton_); })),
      title_(ui::make<DynamicTypeLabel>(FontUseCase::titleHeaderTitle, 2, LineBreak::truncateTail)),
      podcast_(ui::make<quellan::DynamicTypeButton>(FontUseCase::standardBody)),
      elapsed_(makeTime()),
      remaining_(makeTime()),
      backButton_(makeBackButton(36, player_)),
      playButton_(ui::make<PlayButton>(52, player_)),
      aheadButton_(makeAheadButton(36, player_)) {
    setModalPresentationStyle(ModalPresentationStyle::formSheet);
    title_->setTextAlignment(TextAlignment::center);
    cover_->setShadow(quellan::cardShadow);
    for (const Ref<View>& part : std::vector<Ref<View>>{progress_, elapsed_})  // left to right in all languages
        part->setLayoutDirectionOverride(LayoutDirection::leftToRight);
    podcast_->addTarget(this, ControlEvent::touchUpInside,
                        [this](Control&) { episodes_->goToPodcast(*shownEpisode_, *podcast_); });
}

void NowPlayingPage::loadView() {
    auto view = ui::make<View>();
    view->setBackgroundColor(Color::white());
    for (const Ref<View>& part : std::vector<Ref<View>>{closeButton_, moreButton_, cover_, title_, podcast_, progress_,
                                                        elapsed_, remaining_, backButton_, playButton_, aheadButton_})
        view->addSubview(part);
    // Has to come before showPlayer(), which uses view().
    setView(view);
    changes_ = player_->observe([this] { showPlayer(); });
    showPlayer();
}

void NowPlayingPage::showPlayer() {
    const Episode* episode = player_->episode();
    if (!episode) return dismissAnimated(true);
    // Cover and titles are set only for another episode, while the lines below run at every
    // change.
    if (episode != shownEpisode_) showEpisode(*episode);
    // Rounded down once for both labels, so that they change together and add up to the duration.
    // At 61.7 of 1800 seconds they show 01:01 and −28:59.
    double elapsed = std::floor(player_->elapsed()), duration = episode->duration();
    progress_->setProgress(float(elapsed / duration));
    elapsed_->setText(timeText(elapsed));
    remaining_->setText("−" + timeText(duration - elapsed));
    // The label for the remaining time is placed by the width of its text, which may have changed.
    view().setNeedsLayout();
}

void NowPlayingPage::showEpisode(const Episode& episode) {
    shownEpisode_ = &episode;
    cover_->show(*episode.podcast);
    title_->setText(episode.title);
    podcast_->setTitle(episode.podcast->title);
}

void NowPlayingPage::viewDidLayoutSubviews() {
    Rect room = view().safeAreaFrame();
    layOutTop(room);
    // Leaves 44 + 16 = 60 at the top for the close and more buttons, which end 52 below the safe
    // area's edge.
    room = room.inset({touchSide + gap, margin, margin, margin});
    layOutControls(room);
    constexpr double largest = 360;
    // layOutControls() has already shrunk the room. The cover is the largest square that fits in
    // the rest, up to 360.
    double side = std::floor(std::min({room.width, room.height, largest}));
    cover_->setFrame(centered({0, 0, side, side}, room, traitCollection().displayScale));
}

void NowPlayingPage::layOutTop(const Rect& room) {
    Rect close{room.x + gap / 2, room.y + gap / 2, touchSide, touchSide};
    // The frames are computed for left to right and swap sides in languages written from right to
    // left.
    closeButton_->setFrame(mirrored(close, room, view().layoutDirection()));
    close.x = room.maxX() - gap / 2 - touchSide;
    moreButton_->setFrame(mirrored(close, room, view().layoutDirection()));
}

// Lays out the controls from the bottom up, and removes their area from `room`. The cover gets the rest.
void NowPlayingPage::layOutControls(Rect& room) {
    // Shrinks the room first, so its new lower edge is the top of the row. From a room at y 60
    // with height 600, a row of 88 leaves 512 and starts at 572.
    auto takeRow = [&room](double height) {
        room.height -= height;
        return Rect{room.x, room.maxY(), room.width, height};
    };
    Rect buttons = takeRow(2 * touchSide);
    double third = buttons.width / 3;
    backButton_->setFrame({buttons.x, buttons.y, third, buttons.height});
    playButton_->setFrame({buttons.x + third, buttons.y, third, buttons.height});
    aheadButton_->setFrame({buttons.x + 2 * third, buttons.y, third, buttons.height});

    // The gap is split, half above the times and half below.
    Rect times = takeRow(elapsed_->font().lineHeight() + gap);
    Size remaining = remaining_->sizeThatFits(times.size());
    elapsed_->setFrame({times.x, times.y + gap / 2, times.width / 2, remaining.height});
    remaining_->setFrame({times.maxX() - remaining.width, times.y + gap / 2, remaining.width, remaining.height});
    progress_->setFrame(takeRow(progress_->sizeThatFits(times.size()).height));

    takeRow(gap);
    // The podcast's title is a button, so it gets a height of at least 44 even if its text is
    // lower.
    podcast_->setFrame(takeRow(std::max(podcast_->sizeThatFits(room.size()).height, touchSide)));
    title_->setFrame(takeRow(title_->sizeThatFits({room.width, unlimited}).height));
    takeRow(gap);
}

}  // namespace host
