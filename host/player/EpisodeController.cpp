/*
 * Turns offers, uuids and stations into calls on the shared player, and attaches long-press menus
 * to views. The play functions look episodes up in the player's library and end in playOrPause(),
 * which recognizes the current episode by its address, so a copy would count as another episode.
 * Long presses go through registerPreview(), whose records in previews_ let unregisterPreview()
 * detach the recognizers later.
 */
#include "host/player/EpisodeController.h"

#include <algorithm>

#include "host/pages/EpisodeDetailsPage.h"
#include "host/pages/LibraryPages.h"
#include "host/pages/NowPlayingPage.h"
#include "kit/models/Podcast.h"
#include "platform/input/GestureRecognizer.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/shell/ActivityViewController.h"

namespace host {

using namespace velmora;

// Reads the library from the member, since the parameter has been moved from. This needs player_
// to be declared before library_ in the class.
EpisodeController::EpisodeController(Ref<Player> player) : player_(std::move(player)), library_(player_->library()) {}

EpisodeController::~EpisodeController() = default;

// Playing.

void EpisodeController::playOrPause(const Episode& episode, const std::optional<std::string>& station,
                                    std::vector<const Episode*> next) {
    bool isCurrent = player_->episode() == &episode;
    if (isCurrent && player_->isPlaying()) {
        // Returns even without pausing: a click 0.3 seconds after the start is within the 0.5
        // seconds of hasJustBegun() and leaves the episode playing.
        if (!player_->hasJustBegun()) player_->pause();
        return;
    }
    // With another station, the current episode goes on to Player::play(), which replaces the
    // queue and the station but only resumes the episode instead of loading it again.
    if (isCurrent && (!station || station == player_->station())) return player_->resume();
    next.insert(next.begin(), &episode);
    player_->play(std::move(next), station);
}

void EpisodeController::play(Ref<EpisodeOffer> offer) {
    if (auto episode = library_->find<Episode>(offer->tolmId)) playOrPause(*episode);
}

void EpisodeController::playEpisode(const std::string& uuid) {
    if (auto episode = library_->find<Episode>(uuid)) playOrPause(*episode);
}

void EpisodeController::playStation(const std::string& stationUuid, const std::optional<std::string>& episodeUuid) {
    auto station = library_->heldStation(stationUuid);
    auto first = episodeUuid ? library_->find<Episode>(*episodeUuid) : nullptr;
    auto episodes = station ? library_->episodesOf(*station) : std::vector<const Episode*>();
    if (!first && !episodes.empty()) first = episodes.front();
    if (!first) return;
    // With episodes A, B, C and B as `first`, only C is queued behind it. If `first` is not in the
    // list, the whole station follows; if the station is unknown, the list is empty and `first`
    // plays alone.
    auto place = std::ranges::find(episodes, first);
    auto next = place == episodes.end() ? episodes.begin() : place + 1;  // the station may no longer contain `first`
    playOrPause(*first, stationUuid, std::vector(next, episodes.end()));
}

// Pages.

Ref<ui::ViewController> EpisodeController::episodeDetailsViewController(const std::string& uuid,
                                                                        const std::optional<std::string>& stationUuid) {
    auto episode = library_->find<Episode>(uuid);
    if (!episode) return makeNotFoundPage(uuid);
    return make<EpisodeDetailsPage>(*this, *episode, stationUuid);
}

void EpisodeController::presentNowPlaying() {
    auto flow = rootFlowController_.lock();
    // The reference to the page is weak, so another call does nothing while the page exists and
    // can open a new one once it is gone.
    if (!flow || !player_->episode() || nowPlayingPage_.lock()) return;
    auto page = make<NowPlayingPage>(*this);
    nowPlayingPage_ = page;
    flow->show({quellan::FlowDestination::ViewController{page}}, quellan::FlowPresentationHints::standard);
}

Ref<ui::ViewController> EpisodeController::makeShareViewController(const ShareSheetData& data, Ref<ui::Image>) {
    return make<quellan::ActivityViewController>(data);
}

// Long presses on views that show an episode or podcast.

void EpisodeController::registerOfferPreview(ui::ViewController& page, ui::View& view, Ref<EpisodeOffer> offer) {
    // previews_ holds the recognizer and with it this closure, so a strong reference here would
    // keep the page alive.
    registerPreview(page, view, [this, page = Weak<ui::ViewController>(page), offer](ui::View& view) {
        if (auto shown = page.lock()) showContextActions(*shown, view, offer);
    });
}

void EpisodeController::registerEpisodePreview(ui::ViewController& page, ui::View& view, const std::string& episodeUuid,
                                               const std::optional<std::string>&) {
    registerPreview(page, view, [this, page = Weak<ui::ViewController>(page), episodeUuid](ui::View& view) {
        if (auto shown = page.lock()) presentContextActions(*shown, view, episodeUuid);
    });
}

void EpisodeController::registerStationShowPreview(ui::ViewController& page, ui::View& view, const std::string&,
                                                   const std::string& showUuid) {
    registerPreview(page, view, [this, showUuid](ui::View& view) {
        if (auto podcast = library_->find<Podcast>(showUuid)) showActions(*podcast, view);
    });
}

void EpisodeController::registerPreview(ui::ViewController& page, ui::View& view,
                                        std::function<void(ui::View&)> showActions) {
    // Without this, a view registered twice for a page would have two recognizers, and one press
    // would open two menus.
    unregisterPreview(page, &view);
    auto press = make<ui::LongPressGestureRecognizer>();
    press->addTarget(this, [showActions = std::move(showActions)](ui::GestureRecognizer& press) {
        // A press passes through several states; reacting to `began` alone opens the menu once.
        if (press.state() == ui::GestureRecognizer::State::began) showActions(*press.view());
    });
    view.addGestureRecognizer(press);
    previews_.push_back({page, view, press});
}

// A null view removes all previews of the page. Records whose view is gone are dropped whichever
// page they belong to, as nothing is left to detach from.
void EpisodeController::unregisterPreview(ui::ViewController& page, ui::View* view) {
    std::erase_if(previews_, [&](const Preview& preview) {
        auto registered = preview.view.lock();
        if (!registered) return true;
        if (preview.page.lock() != &page || (view && registered != view)) return false;
        registered->removeGestureRecognizer(*preview.press);
        return true;
    });
}

}  // namespace host
