#pragma once

#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "kit/base/Promise.h"
#include "kit/models/EpisodeListType.h"
#include "kit/models/TolmId.h"
#include "kit/providers/SearchAnswer.h"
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
enum class LibraryChange { menu, shows, stations, episodes };  // what can be read anew

// The user's library, as the host keeps it. Whatever it does not offer fails as unsupported. It is called on the main
// thread, and may answer on any, late, with nothing or with an error: what has been deleted is
// LoadError::Kind::notFound. Lists come in the order they are shown.
class LibraryDataProviderProtocol {
public:
    virtual ~LibraryDataProviderProtocol() = default;

    // Its flow actions have the context showDetail, or in a wide window they open in the menu's own narrow column.
    virtual Promise<std::vector<Ref<Action>>> menu();
    virtual Promise<Done> setMenu(std::vector<Ref<Action>> actions);  // in their new order
    virtual Promise<std::vector<Ref<LibraryShowLockup>>> shows(ShowsOrder order);
    virtual Promise<std::vector<Ref<LibraryShowLockup>>> recentlyUpdatedShows();
    virtual Promise<Ref<LibraryPodcast>> podcast(std::string podcastUuid);
    virtual Promise<std::vector<Ref<StationDetail>>> stations();  // the menu lists them below its actions
    virtual Promise<Ref<Station>> station(ui::Url url);
    virtual Promise<Ref<EpisodeList>> episodes(EpisodeListType type);
    virtual Promise<std::vector<Ref<LibraryEpisodeLockup>>> listenNowEpisodes();
    virtual Promise<LibrarySearchAnswer> search(std::string term);

    virtual Promise<Done> deleteShow(std::string podcastUuid);
    virtual Promise<Done> moveShow(std::string podcastUuid, int index);
    virtual Promise<Done> deleteStation(std::string stationUuid);
    virtual Promise<Done> moveStation(std::string stationUuid, int index);
    virtual Promise<Done> deleteEpisode(std::string episodeUuid);
    virtual Promise<Done> removeDownload(std::string episodeUuid);  // the episode stays

    // The host tells of whatever has changed, from any thread, and the pages that show it load anew. The notice of a
    // change that was asked for here comes before its promise settles.
    void tellOfChange(LibraryChange change);
    virtual void observeChanges(Weak<ui::Object> observer, std::function<void(LibraryChange)> handler);

    // What offer buttons ask for. How it goes on is told by the states below.
    virtual void addPodcast(Ref<Podcast> podcast, std::optional<TolmId> tolmId);
    virtual void subscribe(std::string podcastUuid);
    virtual void downloadEpisode(std::string episodeUuid);  // one that is InLibrary; the same button adds others
    virtual void cancelDownload(LibraryItemId episode);
    virtual void addStoreEpisode(Ref<StoreEpisode> episode);
    virtual void addEpisode(std::string episodeUuid);
    virtual void refreshEpisode(LibraryItemId episode);  // looks its state up anew

    // The same object at every call. The host feeds these, or has its own, with a closure that sets a state when it is
    // first needed. An item that is also in the store has two names, its uuid and its TolmId, and a state for each:
    // pages of the library ask by the one, those of the store by the other.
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
