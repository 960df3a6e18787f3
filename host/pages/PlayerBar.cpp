#include "host/pages/PlayerBar.h"

#include "platform/controls/BarBackground.h"
#include "platform/graphics/Pixels.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace host {

using namespace ui;
using quellan::FontUseCase;

namespace {

constexpr double margin = 16, coverSide = 40, iconSide = 28, buttonWidth = 44, verticalPadding = 8;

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
    if (!episode || episode == std::exchange(shownEpisode_, episode)) return;
    cover_->show(*episode->podcast);
    title_->setText(episode->title);
    podcast_->setText(episode->podcast->title);
    setNeedsLayout();
}

Size PlayerBar::sizeThatFits(Size available) {
    double texts = title_->font().lineHeight() + podcast_->font().lineHeight();
    return {available.width, std::ceil(std::max(coverSide, texts) + 2 * verticalPadding)};
}

void PlayerBar::layoutSubviews() {
    double space = quellan::spaceBesideContent(bounds().width);
    Rect area = bounds().inset({0, space, 0, space});
    auto place = [&](View& view, const Rect& frame) { view.setFrame(mirrored(frame, area, layoutDirection())); };
    background_->cover(*this);
    place(*cover_, {area.x + margin, area.midY() - coverSide / 2, coverSide, coverSide});
    place(*aheadButton_, {area.maxX() - buttonWidth - margin / 2, 0, buttonWidth, area.height});
    place(*playButton_, {area.maxX() - 2 * buttonWidth - margin / 2, 0, buttonWidth, area.height});
    double start = area.x + 2 * margin + coverSide, width = area.maxX() - 2 * buttonWidth - margin - start;
    double titleHeight = title_->font().lineHeight(), podcastHeight = podcast_->font().lineHeight();
    double top = area.midY() - (titleHeight + podcastHeight) / 2;
    place(*title_, {start, top, width, titleHeight});
    place(*podcast_, {start, top + titleHeight, width, podcastHeight});
}

void PlayerBar::setHighlighted(bool highlighted) {
    Control::setHighlighted(highlighted);
    for (const Ref<View>& view : std::vector<Ref<View>>{cover_, title_, podcast_})
        view->setAlpha(highlighted ? 0.4 : 1);
}

}  // namespace host
