#include "kit/providers/LibraryDataProviderProtocol.h"

#include "kit/base/VLKLog.h"
#include "kit/models/Podcast.h"
#include "kit/providers/Unsupported.h"

namespace velmora {

using Library = LibraryDataProviderProtocol;

Promise<std::vector<Ref<Action>>> Library::menu() { return unsupported(); }
Promise<Done> Library::setMenu(std::vector<Ref<Action>> actions) { return unsupported(); }
Promise<std::vector<Ref<LibraryShowLockup>>> Library::shows(ShowsOrder order) { return unsupported(); }
Promise<std::vector<Ref<LibraryShowLockup>>> Library::recentlyUpdatedShows() { return unsupported(); }
Promise<Ref<LibraryPodcast>> Library::podcast(std::string podcastUuid) { return unsupported(); }
Promise<std::vector<Ref<StationDetail>>> Library::stations() { return unsupported(); }
Promise<Ref<Station>> Library::station(ui::Url url) { return unsupported(); }
Promise<Ref<EpisodeList>> Library::episodes(EpisodeListType type) { return unsupported(); }
Promise<std::vector<Ref<LibraryEpisodeLockup>>> Library::listenNowEpisodes() { return unsupported(); }
Promise<LibrarySearchAnswer> Library::search(std::string term) { return unsupported(); }

Promise<Done> Library::deleteShow(std::string podcastUuid) { return unsupported(); }
Promise<Done> Library::moveShow(std::string podcastUuid, int index) { return unsupported(); }
Promise<Done> Library::deleteStation(std::string stationUuid) { return unsupported(); }
Promise<Done> Library::moveStation(std::string stationUuid, int index) { return unsupported(); }
Promise<Done> Library::deleteEpisode(std::string episodeUuid) { return unsupported(); }
Promise<Done> Library::removeDownload(std::string episodeUuid) { return unsupported(); }

void Library::observeChanges(Weak<ui::Object> observer, std::function<void(LibraryChange)> handler) {}

namespace {

void logUnsupported(const char* request) { VLKLog(std::string("The library does not support ") + request); }

}  // namespace

void Library::addPodcast(Ref<Podcast> podcast, std::optional<TolmId> tolmId) { logUnsupported("adding podcasts"); }
void Library::subscribe(std::string podcastUuid) { logUnsupported("subscribing"); }
void Library::downloadEpisode(std::string episodeUuid) { logUnsupported("downloads"); }
void Library::cancelDownload(LibraryItemId episode) { logUnsupported("cancelling downloads"); }
void Library::addStoreEpisode(Ref<StoreEpisode> episode) { logUnsupported("adding episodes of the store"); }
void Library::addEpisode(std::string episodeUuid) { logUnsupported("adding episodes"); }
void Library::refreshEpisode(LibraryItemId episode) { episodeStateController()->refreshState(episode); }

}  // namespace velmora
