#pragma once

#include <set>

#include "host/services/Connection.h"
#include "host/services/LibraryContents.h"
#include "host/services/Storefront.h"
#include "kit/providers/LibraryDataProviderProtocol.h"

namespace velmora {
struct PodcastDetail;
}

namespace host {

// The library of somebody who has listened to the catalogue for a while. What is changed is kept in a file.
class SampleLibrary : public ui::Object, public virtual velmora::LibraryDataProviderProtocol {
public:
    using Show = LibraryContents::Show;
    using Station = LibraryContents::Station;
    using HeldEpisode = LibraryContents::HeldEpisode;

    static std::string uuid(const std::string& address) { return "library/" + address; }  // of what the library holds

    explicit SampleLibrary(ui::Ref<const Connection> connection,
                           ui::Ref<const Catalogue> catalogue = Catalogue::shared(),
                           ui::Ref<ui::UserDefaults> file = ui::make<ui::UserDefaults>());
    void writeChanges();  // else it does so by itself, a moment later

    velmora::Promise<std::vector<ui::Ref<velmora::Action>>> menu() override;
    velmora::Promise<velmora::Done> setMenu(std::vector<ui::Ref<velmora::Action>> actions) override;
    velmora::Promise<std::vector<ui::Ref<velmora::LibraryShowLockup>>> shows(velmora::ShowsOrder order) override;
    velmora::Promise<std::vector<ui::Ref<velmora::LibraryShowLockup>>> recentlyUpdatedShows() override;
    velmora::Promise<ui::Ref<velmora::LibraryPodcast>> podcast(std::string podcastUuid) override;
    velmora::Promise<std::vector<ui::Ref<velmora::StationDetail>>> stations() override;
    velmora::Promise<ui::Ref<velmora::Station>> station(ui::Url url) override;
    velmora::Promise<ui::Ref<velmora::EpisodeList>> episodes(velmora::EpisodeListType type) override;
    velmora::Promise<std::vector<ui::Ref<velmora::LibraryEpisodeLockup>>> listenNowEpisodes() override;
    velmora::Promise<velmora::LibrarySearchAnswer> search(std::string term) override;

    velmora::Promise<velmora::Done> deleteShow(std::string podcastUuid) override;
    velmora::Promise<velmora::Done> moveShow(std::string podcastUuid, int index) override;
    velmora::Promise<velmora::Done> deleteStation(std::string stationUuid) override;
    velmora::Promise<velmora::Done> moveStation(std::string stationUuid, int index) override;
    velmora::Promise<velmora::Done> deleteEpisode(std::string episodeUuid) override;
    velmora::Promise<velmora::Done> removeDownload(std::string episodeUuid) override;

    void addPodcast(ui::Ref<velmora::Podcast> podcast, std::optional<velmora::TolmId> tolmId) override;
    void subscribe(std::string podcastUuid) override;
    void downloadEpisode(std::string episodeUuid) override;
    void cancelDownload(velmora::LibraryItemId episode) override;
    void addStoreEpisode(ui::Ref<velmora::StoreEpisode> episode) override;
    void addEpisode(std::string episodeUuid) override;
    void refreshEpisode(velmora::LibraryItemId episode) override;

    ui::Ref<velmora::Action> actionTo(const std::string& address) const;  // none: it is no page of the library

    // For the player and the host's own pages.

    template <class Thing>
    const Thing* find(const velmora::LibraryItemId& id) const;  // an episode or podcast, in the library or not
    HeldEpisode held(const Episode& episode) const;
    ui::Ref<velmora::LibraryEpisodeLockup> lockup(const Episode& episode) const;
    const std::vector<Show>& heldShows() const { return contents_.shows; }
    const Podcast* heldPodcast(const std::string& uuid) const;
    bool isHeld(const Podcast& podcast) const;
    std::optional<Station> heldStation(const std::string& uuid) const;
    std::vector<const Episode*> episodesOf(const Station& station) const;  // in the order they are played
    std::vector<const Episode*> downloads() const;                         // those under way, by their start
    bool isDownloading(const Episode& episode) const { return downloads_.contains(&episode); }

    void save(const Episode& episode, bool isSaved);
    void markPlayed(const Episode& episode, bool isPlayed);
    void unsubscribe(const Podcast& podcast);
    velmora::Promise<velmora::Done> removeShow(const Podcast& podcast);

    // Lists delete a show at the first tap. With a question the user is asked first whether it shall go with all that
    // was kept of it.
    using Question = std::function<void(const Podcast& podcast, std::function<void(bool isToGo)> answer)>;
    void setQuestionBeforeDeletion(Question question) { questionBeforeDeletion_ = std::move(question); }

    std::string addStation(Station station);  // gives its uuid
    void changeStation(const Station& station);

    struct Playback {  // what the player is at
        const Episode* episode = nullptr;
        double elapsed = 0;
        bool isPaused = false;
    };
    void setPlayback(std::optional<Playback> playback);

private:
    struct Download {
        int number = 0;  // in the order of their start
        double progress = 0;
        ui::Ref<ui::Task> nextStep;
    };
    using Change = std::function<void(SampleLibrary& library)>;

    velmora::Promise<velmora::Done> change(velmora::LibraryChange kind, Change change);
    void report(velmora::LibraryChange change);
    void writeAfter(double seconds);
    void noticeNewDay();

    void add(const Podcast& podcast);
    void add(const Episode& episode);
    void drop(const Episode& episode);
    void subscribe(const Podcast& podcast);
    void changeHeld(const Episode& episode, const std::function<void(HeldEpisode&)>& change);
    void continueDownload(const Episode& episode);
    void endDownload(const Episode& episode);

    // Models. They are the store's, but lead to the library's own pages.
    static ui::Ref<velmora::StationDetail> detailOf(const Station& station);
    ui::Ref<velmora::PodcastDetail> detailOf(const Podcast& podcast) const;
    ui::Ref<velmora::LibraryShowLockup> header(const Podcast& podcast) const;  // of its own page
    ui::Ref<velmora::LibraryShowLockup> lockup(const Podcast& podcast) const;  // which leads there
    std::vector<ui::Ref<velmora::LibraryEpisodeLockup>> lockups(const std::vector<const Episode*>& episodes) const;
    ui::Ref<velmora::EpisodeList> list(const velmora::EpisodeListType& type) const;
    std::vector<const Episode*> episodes(velmora::EpisodeListType::Library kind) const;
    std::vector<const Episode*> nextEpisodes(const Podcast& podcast) const;

    // Whoever shows the item hears of its state.
    void tell(const Podcast& podcast);
    void tell(const Episode& episode);

    const ui::Ref<const Connection> connection_;
    const ui::Ref<const Catalogue> catalogue_;
    const Storefront storefront_;
    const ui::Ref<ui::UserDefaults> file_;
    LibraryContents contents_;
    ui::Ref<ui::Task> writing_;  // of what has changed
    std::optional<Playback> playback_;
    Question questionBeforeDeletion_;
    std::map<const Episode*, Download> downloads_;
    std::set<const Episode*> additions_;  // under way
    int startedDownloads_ = 0;
    int day_;  // of the year, as its lists show it
    const ui::Subscription turns_ = ui::MainQueue::addStep(ui::MainQueue::Step::input, [this] { noticeNewDay(); });
};

}  // namespace host
