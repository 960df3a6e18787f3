/*
 * Builds the action sheets for episodes and podcasts and carries out the choices. The entry points
 * look up the library's object for an offer or uuid, collect actions that suit its current state,
 * and pass them to show(). An action is a closure that runs when tapped, possibly long after the
 * sheet was built, so it holds its own references to the library or player. Actions that open a
 * page end in goTo(), which decides where the page appears.
 */
#include <algorithm>

#include "host/pages/LibraryPages.h"
#include "host/pages/NowPlayingPage.h"
#include "host/pages/Tabs.h"
#include "host/player/EpisodeController.h"
#include "kit/actions/ClosureAction.h"
#include "kit/actions/DialogActions.h"
#include "kit/models/Podcast.h"
#include "quellan/shell/RootViewControllerProvider.h"

// The menus of episodes and podcasts, presented as action sheets.

namespace host {

using namespace velmora;

namespace {

Ref<Action> doing(std::string title, std::function<void()> closure) {
    auto action = make<ClosureAction>();
    action->title = std::move(title);
    action->closure = [closure = std::move(closure)](const Sender&) { closure(); };
    return action;
}

// Takes a function rather than a promise, so that the removal starts at the tap and not when the
// menu is built. Success shows no message.
Ref<Action> removing(std::string title, std::function<Promise<Done>()> remove) {
    return doing(std::move(title), [remove = std::move(remove)] {
        remove().then(nullptr, [](const auto& error) {
            if (ui::as<LoadError>(error)) showFailure("Not Removed");  // otherwise the user has canceled
        });
    });
}

Ref<Action> removingFromLibrary(std::function<Promise<Done>()> remove) {
    auto action = removing("Remove from Library", std::move(remove));
    action->presentationStyle = ActionPresentationStyle::destructive;
    return action;
}

void show(const std::string& title, std::vector<Ref<Action>> actions, ui::View& source) {
    auto sheet = make<SheetAction>();
    sheet->sheetTitle = title;
    sheet->actions = std::move(actions);
    quellan::perform(source, sheet, source);
}

}  // namespace

void EpisodeController::showContextActions(ui::ViewController&, ui::View& source, Ref<EpisodeOffer> offer) {
    // If the library does not know the id, no sheet appears.
    if (auto episode = library_->find<Episode>(offer->tolmId)) showAllActions(*episode, source);
}

void EpisodeController::showContextActions(ui::ViewController&, ui::View& source, Ref<PodcastOffer> offer) {
    if (auto podcast = library_->find<Podcast>(offer->tolmId)) showActions(*podcast, source);
}

void EpisodeController::presentContextActions(ui::ViewController&, ui::View& source, const std::string& episodeUuid) {
    if (auto episode = library_->find<Episode>(episodeUuid)) showAllActions(*episode, source);
}

void EpisodeController::showAllActions(const Episode& episode, ui::View& source) {
    // The actions that open pages come first, followed by those that depend on the episode's
    // state.
    auto actions = pageActionsFor(episode);
    for (const auto& action : actionsFor(episode)) actions.push_back(action);
    show(episode.title, std::move(actions), source);
}

void EpisodeController::showActions(const Episode& episode, ui::View& source) {
    show(episode.title, actionsFor(episode), source);
}

void EpisodeController::showActions(const Podcast& podcast, ui::View& source) {
    std::string uuid = SampleLibrary::uuid(podcast.address());
    // Finds the show by the podcast's address in memory, so `podcast` must be the library's own
    // object.
    auto show = std::ranges::find(library_->heldShows(), &podcast, &SampleLibrary::Show::podcast);
    bool isInLibrary = show != library_->heldShows().end();
    std::vector<Ref<Action>> actions;
    // The order matters: `show` may be the end iterator, which must not be dereferenced.
    if (isInLibrary && show->isSubscribed) {
        // Captures the podcast by reference, so it has to outlive the sheet.
        actions.push_back(doing("Unsubscribe", [library = library_, &podcast] { library->unsubscribe(podcast); }));
    } else {
        // Also offered for a show that is in the library without a subscription; its sheet then
        // has both "Subscribe" and "Remove from Library".
        actions.push_back(doing("Subscribe", [library = library_, uuid] { library->subscribe(uuid); }));
    }
    actions.push_back(Storefront::sharing(podcast.title, podcast.address()));
    if (isInLibrary) {
        actions.push_back(removingFromLibrary([library = library_, uuid] { return library->deleteShow(uuid); }));
    }
    // Qualified because the local variable `show` hides the function.
    host::show(podcast.title, std::move(actions), source);
}

// Actions that open the episode's page and that of its podcast.
std::vector<Ref<Action>> EpisodeController::pageActionsFor(const Episode& episode) const {
    auto way = [this](std::string title, Ref<Action> page) {
        auto action = make<ClosureAction>();
        action->title = std::move(title);
        // The strong reference keeps the controller alive until the sheet is done with the action.
        action->closure = [self = Ref<const EpisodeController>(this), page = std::move(page)](const Sender& source) {
            self->goTo(page, source);
        };
        return action;
    };
    return {way("Episode Details", library_->actionTo(episode.address())),
            way("Go to Podcast", storefront_.actionTo(episode.podcast->address()))};
}

std::vector<Ref<Action>> EpisodeController::actionsFor(const Episode& episode) const {
    // A snapshot from when the menu is built. The closures copy it, so a tap does what its title
    // said even if the state has changed since.
    const auto held = library_->held(episode);
    const std::string uuid = SampleLibrary::uuid(episode.address());
    // A local copy, so that the closures below capture the library itself and not `this`.
    const auto library = library_;
    std::vector<Ref<Action>> actions;
    // Tested first, so that a running download offers its cancellation whatever else is true of
    // the episode. The remaining cases go from most to least present: downloaded, in the library,
    // neither.
    if (library->isDownloading(episode)) {
        actions.push_back(doing("Cancel Download", [=] { library->cancelDownload(uuid); }));
    } else if (held.isDownloaded) {
        actions.push_back(removing("Remove Download", [=] { return library->removeDownload(uuid); }));
    } else if (held.isInLibrary) {
        actions.push_back(doing("Download", [=] { library->downloadEpisode(uuid); }));
    } else {
        actions.push_back(doing("Add to Library", [=] { library->addEpisode(uuid); }));
    }
    actions.push_back(doing(held.isSaved ? "Remove from Saved" : "Save Episode",
                            [=, &episode] { library->save(episode, !held.isSaved); }));
    // Distinguishes three cases. An unplayed episode that is playing now is finished by the
    // player, and markPlayed() is not called here. One that is current but paused, or already
    // marked as played, is stopped before its mark is flipped. For any other episode the player is
    // left alone.
    actions.push_back(doing(held.isPlayed() ? "Mark as Unplayed" : "Mark as Played", [=, player = player_, &episode] {
        bool isCurrent = player->episode() == &episode;
        if (isCurrent && player->isPlaying() && !held.isPlayed()) return player->finish();
        if (isCurrent) player->stop();
        library->markPlayed(episode, !held.isPlayed());
    }));
    actions.push_back(Storefront::sharing(episode.title, episode.address()));
    if (held.isInLibrary) {
        actions.push_back(removingFromLibrary([=] { return library->deleteEpisode(uuid); }));
    }
    return actions;
}

void EpisodeController::goToPodcast(const Episode& episode, ui::View& source) {
    goTo(storefront_.actionTo(episode.podcast->address()), source);
}

// Opens the page in the stack of `source`. If the player's page covers the tabs, closes it and uses the selected tab.
void EpisodeController::goTo(const Ref<Action>& page, const Sender& source) const {
    // Null if the sender is not a view; the tabs are used then.
    auto view = ui::as<ui::View>(source);
    auto tabs = ui::as<Tabs>(quellan::rootViewController());
    bool isInPlayer = nowPlayingPage_.lock() != nullptr;
    // A view without a window has left the screen, for example because its list was reloaded while
    // the sheet was open, and has no stack to open the page in. Without tabs as the root either,
    // nothing happens.
    if (view && view->window() && !isInPlayer) {
        quellan::perform(*view, page, source);
    } else if (tabs) {
        tabs->goTo(page);
    }
}

}  // namespace host
