/*
 * Supplies the defaults for a host's library and the notifications about its changes. Requests
 * answer with an Unsupported value that names the request; commands without a result only create
 * one. reportChange brings a change to the main thread and calls the handlers that observeChanges
 * has registered. The list of observers has no lock, so observeChanges must run on the main thread
 * as well.
 */
#include "kit/providers/LibraryDataProviderProtocol.h"

#include "kit/models/Podcast.h"
#include "kit/providers/Unsupported.h"
#include "platform/base/MainQueue.h"

namespace velmora {

using Library = LibraryDataProviderProtocol;

// As a default argument, the builtin gives the name of the calling function: within menu(),
// request is "menu". Called in this body, it would give "missing".
static Unsupported missing(const char* request = __builtin_FUNCTION()) { return unsupportedBy("library", request); }

Promise<std::vector<Ref<Action>>> Library::menu() { return missing(); }
Promise<Done> Library::setMenu(std::vector<Ref<Action>> actions) { return missing(); }
Promise<std::vector<Ref<LibraryShowLockup>>> Library::shows(ShowsOrder order) { return missing(); }
Promise<std::vector<Ref<LibraryShowLockup>>> Library::recentlyUpdatedShows() { return missing(); }
Promise<Ref<LibraryPodcast>> Library::podcast(std::string podcastUuid) { return missing(); }
Promise<std::vector<Ref<StationDetail>>> Library::stations() { return missing(); }
Promise<Ref<Station>> Library::station(ui::Url url) { return missing(); }
Promise<Ref<EpisodeList>> Library::episodes(EpisodeListType type) { return missing(); }
Promise<std::vector<Ref<LibraryEpisodeLockup>>> Library::listenNowEpisodes() { return missing(); }
Promise<LibrarySearchResponse> Library::search(std::string term) { return missing(); }

Promise<Done> Library::deleteShow(std::string podcastUuid) { return missing(); }
Promise<Done> Library::moveShow(std::string podcastUuid, int index) { return missing(); }
Promise<Done> Library::deleteStation(std::string stationUuid) { return missing(); }
Promise<Done> Library::moveStation(std::string stationUuid, int index) { return missing(); }
Promise<Done> Library::deleteEpisode(std::string episodeUuid) { return missing(); }
Promise<Done> Library::removeDownload(std::string episodeUuid) { return missing(); }
Promise<Done> Library::removeFromSaved(std::string episodeUuid) { return missing(); }

void Library::reportChange(LibraryChange change) {
    // From another thread, this returns before any handler has run. The posted closure holds a
    // reference, which keeps the library alive until then.
    if (!ui::MainQueue::isCurrent())
        return ui::MainQueue::post([self = Ref<Library>(this), change] { self->reportChange(change); });
    // Loops over a copy because a handler may call observeChanges, which changes the vector.
    // Observers added meanwhile hear only of the next change.
    for (const auto& [observer, handler] : std::vector(observers_))
        if (auto isAlive = observer.lock()) handler(change);
}

void Library::observeChanges(Weak<ui::Object> observer, std::function<void(LibraryChange)> handler) {
    // Entries of observers that are gone are removed only here; until then reportChange skips
    // them. Registering an observer twice makes both handlers run.
    std::erase_if(observers_, [](const auto& known) { return !known.first.lock(); });
    observers_.emplace_back(std::move(observer), std::move(handler));
}

void Library::addPodcast(Ref<Podcast> podcast, std::optional<TolmId> tolmId) { missing("adding podcasts"); }
void Library::subscribe(std::string podcastUuid) { missing("subscribing"); }
void Library::downloadEpisode(std::string episodeUuid) { missing("downloads"); }
void Library::cancelDownload(LibraryItemId episode) { missing("cancelling downloads"); }
void Library::addStoreEpisode(Ref<StoreEpisode> episode) { missing("adding episodes of the store"); }
void Library::addEpisode(std::string episodeUuid) { missing("adding episodes"); }
// Unlike the commands above, this works without an override. The controller comes from a virtual
// function, so one supplied by the host is used.
void Library::refreshEpisode(LibraryItemId episode) { episodeStateController()->refreshState(episode); }

}  // namespace velmora
