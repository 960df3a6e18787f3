/*
 * Shows the current episode in a small bar with a cover, two lines of text and two buttons.
 * showPlayer() takes the episode from the player and touches the views only if it is another one.
 * Height and layout are both derived from the fonts' line heights, so the bar grows with larger
 * text.
 */
#include "host/pages/PlayerBar.h"

#include "platform/controls/BarBackground.h"
#include "platform/graphics/Pixels.h"
#include "platform/views/Window.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace host {

using namespace ui;
using quellan::FontUseCase;

namespace {

constexpr double gap = 16, coverSide = 40, iconSide = 28, buttonWidth = 44, verticalPadding = 8;

Ref<quellan::DynamicTypeLabel> makeLine(const FontUseCase& useCase, Color color) {
    auto line = ui::make<quellan::DynamicTypeLabel>(useCase, 1, LineBreak::truncateTail);
    line->setTextColor(color);
    return line;
}

}  // namespace

PlayerBar::PlayerBar(Ref<Player> player)
    : player_(std::move(player)),
      background_(ui::make<BarBackground>(BarBackground::Place::bottom)),
      title_(makeLine(FontUseCase::quickPlayTitle, Color::black())),
      podcast_(makeLine(FontUseCase::lockupSubtitle, quellan::Theme::halfTransparentBlackColor)),
      playButton_(ui::make<PlayButton>(iconSide, player_)),
      aheadButton_(makeAheadButton(iconSide, player_)) {
    for (const Ref<View>& view :
         std::vector<Ref<View>>{background_, cover_, title_, podcast_, playButton_, aheadButton_})
        addSubview(view);
}

void PlayerBar::showPlayer() {
    const Episode* episode = player_->episode();
    isInUse_ = episode;
    // Without an episode the views and shownEpisode_ stay as they were. If the same episode then
    // returns, they still match and nothing needs to be set.
    if (!episode || episode == std::exchange(shownEpisode_, episode)) return;
    cover_->show(*episode->podcast);
    title_->setText(episode->title);
    podcast_->setText(episode->podcast->title);
    setNeedsLayout();
}

Size PlayerBar::sizeThatFits(Size available) {
    double texts = title_->font().lineHeight() + podcast_->font().lineHeight();
    // Lines of 18 and 15 are lower than the cover, which gives 40 + 16 = 56. Lines of 24 and 20
    // give 44 + 16 = 60.
    return {available.width, std::ceil(std::max(coverSide, texts) + 2 * verticalPadding)};
}

// Aligns the bar's content with that of the page above, which has wider margins on tablets.
double PlayerBar::sideMargin() const {
    // Without a window there is no page size to take margins from, so the plain gap is used.
    if (!window() || !quellan::isRegularPad(traitCollection())) return gap;
    // Stands in for a page as large as the window, to get the margins that a real page would have.
    auto page = ui::make<quellan::SnapshotPageTraitEnvironment>(window()->bounds().size(), DirectionalEdgeInsets(),
                                                                traitCollection());
    return page->pageMarginInsets().left;
}

void PlayerBar::layoutSubviews() {
    double margin = sideMargin();
    Rect area = bounds().inset({0, margin, 0, margin});
    auto place = [&](View& view, const Rect& frame) { view.setFrame(mirrored(frame, area, layoutDirection())); };
    background_->cover(*this);
    place(*cover_, {area.x, area.midY() - coverSide / 2, coverSide, coverSide});
    // Each button is wider than its icon by 16, half of it on either side. With content up to 359,
    // the last button ends at 367 and its icon at 359.
    double end = area.maxX() + (buttonWidth - iconSide) / 2;  // aligns the icon of the last button with the content
    place(*aheadButton_, {end - buttonWidth, 0, buttonWidth, area.height});
    place(*playButton_, {end - 2 * buttonWidth, 0, buttonWidth, area.height});
    // The texts fill what lies between the cover and the play button. With content from 16 to 359
    // they start at 72 and are 367 − 88 − 8 − 72 = 199 wide.
    double start = area.x + coverSide + gap, width = end - 2 * buttonWidth - gap / 2 - start;
    double titleHeight = title_->font().lineHeight(), podcastHeight = podcast_->font().lineHeight();
    // Centers the two lines as one block.
    double top = area.midY() - (titleHeight + podcastHeight) / 2;
    place(*title_, {start, top, width, titleHeight});
    place(*podcast_, {start, top + titleHeight, width, podcastHeight});
}

void PlayerBar::setHighlighted(bool highlighted) {
    Control::setHighlighted(highlighted);
    // The buttons are left out, since they have their own highlight and a press on the bar isn't
    // meant for them.
    for (const Ref<View>& view : std::vector<Ref<View>>{cover_, title_, podcast_})
        view->setAlpha(highlighted ? 0.4 : 1);
}

}  // namespace host
