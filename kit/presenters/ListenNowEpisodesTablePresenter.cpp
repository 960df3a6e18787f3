/*
 * Keeps the next episodes as table rows and loads them again when the library's episodes change.
 * The first compact width starts the cycle, and regular width holds reloads back. A deletion
 * removes the row before the library confirms it.
 */
#include "kit/presenters/ListenNowEpisodesTablePresenter.h"

#include "kit/base/LocalizedString.h"
#include "kit/models/LibraryLockups.h"

namespace velmora {

ListenNowEpisodesTablePresenter::ListenNowEpisodesTablePresenter(Ref<LibraryDataProviderProtocol> library)
    : library_(std::move(library)) {
    followLibrary(library_, {LibraryChange::episodes});
}

std::optional<std::string> ListenNowEpisodesTablePresenter::pageTitle() const {
    return localizedString("TITLE_LISTEN");
}

Ref<LibraryEpisodeLockup> ListenNowEpisodesTablePresenter::episode(int row) const {
    return row >= 0 && row < numberOfEpisodes() ? episodes_[row] : nullptr;
}

void ListenNowEpisodesTablePresenter::configureForCompactWidth() {
    // On the first call the view isn't ready, so a refresh released here does nothing and
    // viewDidLoad() starts the load.
    heldReloads_.reset();
    if (!std::exchange(hasStarted_, true)) viewDidLoad();
}

// A repeated call takes the new hold before the old one ends, so the count goes 1, 2, 1 and no
// postponed refresh slips through.
void ListenNowEpisodesTablePresenter::configureForRegularWidth() { heldReloads_ = holdReloads(); }

Load ListenNowEpisodesTablePresenter::load() {
    return {library_->listenNowEpisodes(),
            [this](const std::vector<Ref<LibraryEpisodeLockup>>& episodes) { episodes_ = episodes; }};
}

void ListenNowEpisodesTablePresenter::showContent() {
    if (auto view = viewAs<ListenNowEpisodesTableView>()) view->reloadTable();
}

void ListenNowEpisodesTablePresenter::didSelectEpisode(int row) {
    if (auto episode = this->episode(row)) perform(episode->clickAction, episode);
}

// Removes the row at once, then deletes the episode from the library.
void ListenNowEpisodesTablePresenter::deleteEpisode(int row) {
    auto episode = this->episode(row);
    if (!episode) return;
    episodes_.erase(episodes_.begin() + row);
    if (auto view = viewAs<ListenNowEpisodesTableView>()) view->deleteTableItem(row);
    // Must precede the refresh, which then waits for the deletion instead of loading the old list.
    applyEdit([&] { return library_->deleteEpisode(episode->episodeUuid); });
    refreshWhenAllowed();  // shows the podcast's next episode once the library has deleted this one
}

}  // namespace velmora
