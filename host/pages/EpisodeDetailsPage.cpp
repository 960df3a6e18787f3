/*
 * Builds a table of three fixed rows for one episode: a header, a tile that plays it, and a
 * description. Heights and cells are computed separately but from the same lockup, text and page
 * traits, so a change to one side needs the same change on the other. A new size or new traits
 * reload the whole table. Taps are passed on to the EpisodeController.
 */
#include "host/pages/EpisodeDetailsPage.h"

#include "kit/models/LibraryLockups.h"
#include "quellan/podcast/EpisodeDescriptionTableViewCell.h"
#include "quellan/podcast/PodcastLockupModelView.h"
#include "quellan/podcast/QuickPlayModelView.h"
#include "quellan/theme/Theme.h"

namespace host {

using namespace ui;
using quellan::EpisodeDescriptionTableViewCell;
using quellan::FontUseCase;
using quellan::PodcastLockupTableViewCell;
using quellan::QuickPlayTableViewCell;

EpisodeDetailsPage::EpisodeDetailsPage(EpisodeController& episodes, const Episode& episode,
                                       std::optional<std::string> stationUuid)
    : episodes_(episodes),
      episode_(episode),
      stationUuid_(std::move(stationUuid)),
      lockup_(episodes.player()->library()->lockup(episode)) {
    lockup_->subtitles = {{episode.podcast->title}};  // a button that opens the podcast
}

void EpisodeDetailsPage::viewDidLoad() {
    MeasuredPage::viewDidLoad();
    tableView().setSeparatorStyle(SeparatorStyle::none);
}

void EpisodeDetailsPage::traitCollectionDidChange(const TraitCollection* previous) {
    MeasuredPage::traitCollectionDidChange(previous);
    // Fonts and row heights come from the traits, and the description has its fonts built into the
    // text, so existing cells can't be kept.
    reloadData();
}

void EpisodeDetailsPage::reloadData() {
    // Traits and size may change before the table is loaded. There is nothing to refresh then, and
    // asking for the table in the usual way would load it too early.
    if (TableView* table = tableViewIfLoaded()) table->reloadData();
}

void EpisodeDetailsPage::play() {
    // With a station, playback starts through it, so that the station continues afterwards.
    // Otherwise the episode plays by itself.
    stationUuid_ ? episodes_->playStation(*stationUuid_, lockup_->episodeUuid)
                 : episodes_->playEpisode(lockup_->episodeUuid);
}

// Rows.

double EpisodeDetailsPage::heightForRow(CollectionView& list, IndexPath path) {
    double width = list.bounds().width;
    switch (path.item) {
        case header:
            return PodcastLockupTableViewCell::heightFor(*lockup_, width, *this);
        case quickPlay:
            return QuickPlayTableViewCell::height(*this);
        // Stands for the description, the one row left. Its text is composed anew for each
        // measurement, as it depends on the current width and fonts.
        default:
            return EpisodeDescriptionTableViewCell::heightFor(descriptionText(), width, *this);
    }
}

Ref<CollectionViewCell> EpisodeDetailsPage::cellForItem(CollectionView&, IndexPath path) {
    if (path.item == header) return makeHeader();
    return path.item == quickPlay ? makeQuickPlay() : makeDescription();
}

Ref<CollectionViewCell> EpisodeDetailsPage::makeHeader() {
    auto cell = ui::make<PodcastLockupTableViewCell>();
    cell->apply(*lockup_, *this);
    // The handlers capture the page as a plain pointer, so that the cells don't keep their own
    // page alive.
    cell->setProviderTapHandler([this](Button& button) { episodes_->goToPodcast(episode_, button); });
    cell->setContextActionTapHandler(nullptr);  // hides the button, which the quick play cell has, too
    return cell;
}

Ref<CollectionViewCell> EpisodeDetailsPage::makeQuickPlay() {
    auto cell = ui::make<QuickPlayTableViewCell>();
    cell->apply(*lockup_, quellan::QuickPlayView::SubtitleStyle::playProgress, *this);
    cell->setContextActionTapHandler([this](Button& button) { episodes_->showActions(episode_, button); });
    cell->embeddedView().contextActionButton().setAccessibilityLabel("More");
    cell->setPlaybackActionHandler([this] { play(); });
    return cell;
}

Ref<CollectionViewCell> EpisodeDetailsPage::makeDescription() {
    auto cell = ui::make<EpisodeDescriptionTableViewCell>();
    cell->apply(descriptionText(), *this);
    cell->separatorView().setHidden(true);
    cell->setInteractionHander([](const std::string&) { return true; });
    return cell;
}

// The title if the header truncates it, the publication date, and the summary.
AttributedString EpisodeDetailsPage::descriptionText() {
    TraitCollection traits = traitCollection();
    AttributedString text;
    // Asks the header's own class at the width of the table, so the title is repeated here just
    // when the header cuts it.
    if (PodcastLockupTableViewCell::cutsTitle(*lockup_, tableView().bounds().width, *this))
        text.append(
            {episode_.title + "\n", {.font = FontUseCase::emphasizedBody.font(traits), .color = Color::black()}});
    text.append(
        {dayText(episode_.daysAgo),
         {.font = FontUseCase::standardFootnote.font(traits), .color = quellan::Theme::halfTransparentBlackColor}});
    // The line break belongs to the summary. Without one, the text ends with the date and has no
    // empty line below.
    if (episode_.summary)
        text.append({"\n" + *episode_.summary, {.font = FontUseCase::paragraph.font(traits), .color = Color::black()}});
    return text;
}

}  // namespace host
