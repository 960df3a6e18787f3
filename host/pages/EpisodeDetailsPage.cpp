#include "host/pages/EpisodeDetailsPage.h"

#include <cmath>

#include "host/pages/IconButton.h"
#include "platform/base/Cases.h"
#include "platform/base/Text.h"
#include "platform/graphics/Pixels.h"

namespace host {

using namespace ui;
using namespace velmora;
using quellan::DynamicTypeLabel;
using quellan::FontUseCase;
using quellan::Theme;

namespace {

constexpr double gap = 16, widestColumn = 640;

Ref<DynamicTypeLabel> makeText(const FontUseCase& useCase, Color color = Color::black()) {
    auto label = ui::make<DynamicTypeLabel>(useCase, 0, LineBreak::wordWrap);
    label->setTextColor(color);
    return label;
}

Ref<quellan::DynamicTypeButton> makeButton(const FontUseCase& useCase) {
    return ui::make<quellan::DynamicTypeButton>(useCase);
}

std::string minutesText(double seconds) { return numberText(int(std::ceil(seconds / 60))) + " min"; }

// What the button does next, and how far the user has come.
std::pair<std::string, std::string> textsFor(const EpisodePlayState& state, const Episode& episode) {
    std::string left = " left";
    return std::visit(
        Cases{[&](const EpisodePlayState::InProgress& progress) {
                  return std::pair("Resume", minutesText(progress.duration - progress.elapsed) + left);
              },
              [&](const EpisodePlayState::Current& current) {
                  return std::pair(current.isPaused ? "Resume" : "Pause",
                                   minutesText(current.duration - current.elapsed) + left);
              },
              [&](const EpisodePlayState::Played&) { return std::pair("Play Again", std::string("Played")); },
              [&](const auto&) { return std::pair("Play", minutesText(episode.duration())); }},
        state.value);
}

std::string textFor(const EpisodeState& state) {
    return std::visit(
        Cases{[](const EpisodeState::Downloading&) { return " · Downloading"; },
              [](const EpisodeState::Downloaded&) { return " · Downloaded"; }, [](const auto&) { return ""; }},
        state.value);
}

}  // namespace

EpisodeDetailsPage::EpisodeDetailsPage(EpisodeController& episodes, const Episode& episode,
                                       std::optional<std::string> stationUuid)
    : episodes_(episodes),
      episode_(episode),
      stationUuid_(std::move(stationUuid)),
      caption_(makeText(FontUseCase::episodeCaption, Theme::halfTransparentBlackColor)),
      title_(makeText(FontUseCase::titleHeaderTitle)),
      state_(makeText(FontUseCase::standardFootnote, Theme::halfTransparentBlackColor)),
      summary_(makeText(FontUseCase::paragraph)),
      podcast_(makeButton(FontUseCase::standardBody)),
      playButton_(makeButton(FontUseCase::roundedButton)),
      moreButton_(ui::make<IconButton>(32, IconButton::Look{"MoreButton-Large", "More"},
                                       [this] { episodes_->showActions(episode_, *moreButton_); })) {
    caption_->setText(upperCased(dayText(episode.daysAgo)));
    title_->setText(episode.title);
    summary_->setText(episode.summary);
    podcast_->setTitle(episode.podcast->title);
    podcast_->setContentHorizontalAlignment(HorizontalAlignment::left);
    podcast_->addTarget(this, ControlEvent::touchUpInside,
                        [this](Control&) { episodes_->goToPodcast(episode_, *podcast_); });
    playButton_->setCornerRadius(8);
    playButton_->setContentInsets({0, 32, 0, 32});
    playButton_->setBackgroundColor(Theme::appTintColor);
    playButton_->setTitleColor(Color::white());
    playButton_->addTarget(this, ControlEvent::touchUpInside, [this](Control&) { play(); });
    cover_->show(*episode.podcast);
}

void EpisodeDetailsPage::loadView() {
    auto view = ui::make<View>();
    view->setBackgroundColor(Color::white());
    list_->setAlwaysBounceVertical(true);
    view->addSubview(list_);
    for (const Ref<View>& part :
         std::vector<Ref<View>>{cover_, caption_, title_, podcast_, playButton_, moreButton_, state_, summary_})
        list_->addSubview(part);
    setView(view);

    std::string uuid = SampleLibrary::uuid(episode_.address());
    SampleLibrary& library = *episodes_->player()->library();
    auto follow = [this](auto&) { showState(); };
    library.playStateController()->stateMachine(uuid)->addObserver(this, follow);
    library.episodeStateController()->stateMachine(uuid)->addObserver(this, follow);
    showState();
}

void EpisodeDetailsPage::play() {
    std::string uuid = SampleLibrary::uuid(episode_.address());
    stationUuid_ ? episodes_->playStation(*stationUuid_, uuid) : episodes_->playEpisode(uuid);
}

void EpisodeDetailsPage::showState() {
    std::string uuid = SampleLibrary::uuid(episode_.address());
    SampleLibrary& library = *episodes_->player()->library();
    auto [next, progress] = textsFor(library.playStateController()->stateMachine(uuid)->currentState(), episode_);
    playButton_->setTitle(next);
    state_->setText(progress + textFor(library.episodeStateController()->stateMachine(uuid)->currentState()));
    view().setNeedsLayout();
}

void EpisodeDetailsPage::traitCollectionDidChange(const TraitCollection* previous) {
    MeasuredPage::traitCollectionDidChange(previous);
    view().setNeedsLayout();
}

void EpisodeDetailsPage::viewDidLayoutSubviews() {
    list_->setFrame(view().bounds());
    double margin = std::max(pageMarginInsets().left, (view().bounds().width - widestColumn) / 2);
    Rect column{margin, gap, view().bounds().width - 2 * margin, 0};
    double y = layOutHeader(column) + gap;

    auto place = [&](View& view, const Rect& frame) { view.setFrame(mirrored(frame, column, view.layoutDirection())); };
    constexpr double buttonHeight = 44;
    double buttonWidth = std::min(playButton_->sizeThatFits(column.size()).width, column.width - buttonHeight - gap);
    place(*playButton_, {column.x, y, buttonWidth, buttonHeight});
    place(*moreButton_, {column.x + buttonWidth + gap / 2, y, buttonHeight, buttonHeight});
    y += buttonHeight + gap / 2;
    for (const Ref<DynamicTypeLabel>& text : {state_, summary_}) {
        text->setFrame({column.x, y, column.width, text->sizeThatFits({column.width, unlimited}).height});
        y = text->frame().maxY() + gap;
    }
    list_->setContentSize({view().bounds().width, y});
}

// The cover, with the titles beside it.
double EpisodeDetailsPage::layOutHeader(const Rect& column) {
    const double side = quellan::isRegularPad(traitCollection()) ? 180 : 118;
    auto place = [&](View& view, const Rect& frame) { view.setFrame(mirrored(frame, column, view.layoutDirection())); };
    place(*cover_, {column.x, column.y, side, side});
    double x = column.x + side + gap, width = column.maxX() - x, y = column.y;
    for (const Ref<DynamicTypeLabel>& text : {caption_, title_}) {
        double height = text->sizeThatFits({width, unlimited}).height;
        place(*text, {x, y, width, height});
        y += height + gap / 4;
    }
    Size podcast = podcast_->sizeThatFits({width, unlimited});
    place(*podcast_, {x, y, std::min(podcast.width, width), podcast.height});
    return std::max(podcast_->frame().maxY(), cover_->frame().maxY());
}

}  // namespace host
