#pragma once

#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "kit/base/Promise.h"
#include "kit/models/EpisodeListType.h"
#include "kit/models/TolmId.h"
#include "kit/providers/SearchResponse.h"
#include "kit/state/EpisodeState.h"
#include "kit/state/PodcastState.h"
#include "platform/base/Url.h"

namespace velmora {

struct Action;
struct EpisodeList;
struct LibraryPodcast;
struct Podcast;
struct Station;
struct StationDetail;
struct StoreEpisode;

enum class ShowsOrder { title, recentlyUpdated, custom };
enum class LibraryChange { menu, shows, stations, episodes };  // the content that changed

// The user's library, implemented by the host. Functions that the host does not override fail as unsupported. The app
// calls all functions on the main thread; promises may be settled on any thread. A null result counts as an error. For
// deleted items, reject with LoadError::Kind::notFound. Lists are shown in the returned order.
class LibraryDataProviderProtocol {
public:
    virtual ~LibraryDataProviderProtocol() = default;

    // The menu's flow actions need the context showDetail: otherwise, wide windows open pages in the menu's column.
    virtual Promise<std::vector<Ref<Action>>> menu();
    virtual Promise<Done> setMenu(std::vector<Ref<Action>> actions);  // called after the user has moved a row
    virtual Promise<std::vector<Ref<LibraryShowLockup>>> shows(ShowsOrder order);
    virtual Promise<std::vector<Ref<LibraryShowLockup>>> recentlyUpdatedShows();
    virtual Promise<Ref<LibraryPodcast>> podcast(std::string podcastUuid);
    virtual Promise<std::vector<Ref<StationDetail>>> stations();  // listed below the actions of the menu
    virtual Promise<Ref<Station>> station(ui::Url url);
    virtual Promise<Ref<EpisodeList>> episodes(EpisodeListType type);
    virtual Promise<std::vector<Ref<LibraryEpisodeLockup>>> listenNowEpisodes();
    virtual Promise<LibrarySearchResponse> search(std::string term);

    virtual Promise<Done> deleteShow(std::string podcastUuid);
    virtual Promise<Done> moveShow(std::string podcastUuid, int index);
    virtual Promise<Done> deleteStation(std::string stationUuid);
    virtual Promise<Done> moveStation(std::string stationUuid, int index);
    virtual Promise<Done> deleteEpisode(std::string episodeUuid);
    virtual Promise<Done> removeDownload(std::string episodeUuid);   // keeps the episode in the library
    virtual Promise<Done> removeFromSaved(std::string episodeUuid);  // keeps the episode and its download

    // Call after every change, from any thread: the pages that show the changed content reload. If the change was
    // requested by a function above, call it before settling that function's promise.
    void reportChange(LibraryChange change);
    virtual void observeChanges(Weak<ui::Object> observer, std::function<void(LibraryChange)> handler);

    // Called by offer buttons. Report the progress through the state controllers below.
    virtual void addPodcast(Ref<Podcast> podcast, std::optional<TolmId> tolmId);
    virtual void subscribe(std::string podcastUuid);
    virtual void downloadEpisode(std::string episodeUuid);  // called only for episodes that are InLibrary
    virtual void cancelDownload(LibraryItemId episode);
    virtual void addStoreEpisode(Ref<StoreEpisode> episode);
    virtual void addEpisode(std::string episodeUuid);
    virtual void refreshEpisode(LibraryItemId episode);  // looks up the episode's state and sets it

    // Must return the same object at every call. The host sets the states in these controllers, or returns controllers
    // with a `refresh` closure, which looks up a state when it is first needed. An item that is also in the store needs
    // a state for each of its two ids: pages of the library use its uuid, pages of the store its TolmId.
    virtual Ref<PodcastStateController> podcastStateController() { return podcastStates_; }
    virtual Ref<EpisodeStateController> episodeStateController() { return episodeStates_; }
    virtual Ref<EpisodePlayStateController> playStateController() { return playStates_; }
    virtual Ref<EpisodeSavedStateController> episodeSavedStateController() { return savedStates_; }

private:
    std::vector<std::pair<Weak<ui::Object>, std::function<void(LibraryChange)>>> observers_;
    const Ref<PodcastStateController> podcastStates_ = make<PodcastStateController>();
    const Ref<EpisodeStateController> episodeStates_ = make<EpisodeStateController>();
    const Ref<EpisodePlayStateController> playStates_ = make<EpisodePlayStateController>();
    const Ref<EpisodeSavedStateController> savedStates_ = make<EpisodeSavedStateController>();
};

}  // namespace velmora
