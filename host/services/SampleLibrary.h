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

// The user's library. Initially contains sample data from the catalogue. Changes are saved in a file.
class SampleLibrary : public ui::Object, public virtual velmora::LibraryDataProviderProtocol {
public:
    using Show = LibraryContents::Show;
    using Station = LibraryContents::Station;
    using HeldEpisode = LibraryContents::HeldEpisode;

    static std::string uuid(const std::string& address) { return "library/" + address; }  // of an item in the library

    explicit SampleLibrary(ui::Ref<const Connection> connection,
                           ui::Ref<const Catalogue> catalogue = Catalogue::shared(),
                           ui::Ref<ui::UserDefaults> file = ui::make<ui::UserDefaults>());
    void writeChanges();  // writes pending changes immediately instead of after a delay

    velmora::Promise<std::vector<ui::Ref<velmora::Action>>> menu() override;
    velmora::Promise<velmora::Done> setMenu(std::vector<ui::Ref<velmora::Action>> actions) override;
    velmora::Promise<std::vector<ui::Ref<velmora::LibraryShowLockup>>> shows(velmora::ShowsOrder order) override;
    velmora::Promise<std::vector<ui::Ref<velmora::LibraryShowLockup>>> recentlyUpdatedShows() override;
    velmora::Promise<ui::Ref<velmora::LibraryPodcast>> podcast(std::string podcastUuid) override;
    velmora::Promise<std::vector<ui::Ref<velmora::StationDetail>>> stations() override;
    velmora::Promise<ui::Ref<velmora::Station>> station(ui::Url url) override;
    velmora::Promise<ui::Ref<velmora::EpisodeList>> episodes(velmora::EpisodeListType type) override;
    velmora::Promise<std::vector<ui::Ref<velmora::LibraryEpisodeLockup>>> listenNowEpisodes() override;
    velmora::Promise<velmora::LibrarySearchResponse> search(std::string term) override;

    velmora::Promise<velmora::Done> deleteShow(std::string podcastUuid) override;
    velmora::Promise<velmora::Done> moveShow(std::string podcastUuid, int index) override;
    velmora::Promise<velmora::Done> deleteStation(std::string stationUuid) override;
    velmora::Promise<velmora::Done> moveStation(std::string stationUuid, int index) override;
    velmora::Promise<velmora::Done> deleteEpisode(std::string episodeUuid) override;
    velmora::Promise<velmora::Done> removeDownload(std::string episodeUuid) override;
    velmora::Promise<velmora::Done> removeFromSaved(std::string episodeUuid) override;

    void addPodcast(ui::Ref<velmora::Podcast> podcast, std::optional<velmora::TolmId> tolmId) override;
    void subscribe(std::string podcastUuid) override;
    void downloadEpisode(std::string episodeUuid) override;
    void cancelDownload(velmora::LibraryItemId episode) override;
    void addStoreEpisode(ui::Ref<velmora::StoreEpisode> episode) override;
    void addEpisode(std::string episodeUuid) override;
    void refreshEpisode(velmora::LibraryItemId episode) override;

    ui::Ref<velmora::Action> actionTo(const std::string& address) const;  // null if no library page has this address

    // For the player and the host's own pages.

    template <class Thing>
    const Thing* find(const velmora::LibraryItemId& id) const;  // an episode or podcast, in the library or not
    HeldEpisode held(const Episode& episode) const;
    ui::Ref<velmora::LibraryEpisodeLockup> lockup(const Episode& episode) const;
    const std::vector<Show>& heldShows() const { return contents_.shows; }
    const Podcast* heldPodcast(const std::string& uuid) const;
    bool isHeld(const Podcast& podcast) const;
    std::optional<Station> heldStation(const std::string& uuid) const;
    std::vector<const Episode*> episodesOf(const Station& station) const;  // in playing order
    std::vector<const Episode*> downloads() const;                         // running downloads, oldest first
    bool isDownloading(const Episode& episode) const { return downloads_.contains(&episode); }

    void save(const Episode& episode, bool isSaved);
    void markPlayed(const Episode& episode, bool isPlayed);
    void unsubscribe(const Podcast& podcast);
    velmora::Promise<velmora::Done> removeShow(const Podcast& podcast);

    // Called by deleteShow() to let the user confirm the deletion. Unset: shows are deleted immediately.
    using Question = std::function<void(const Podcast& podcast, std::function<void(bool isConfirmed)> answer)>;
    void setQuestionBeforeDeletion(Question question) { questionBeforeDeletion_ = std::move(question); }

    std::string addStation(Station station);  // returns its uuid
    void changeStation(const Station& station);

    struct Playback {  // the state of the player
        const Episode* episode = nullptr;
        double elapsed = 0;
        bool isPaused = false;
    };
    void setPlayback(std::optional<Playback> playback);

private:
    struct Download {
        int number = 0;  // increases with each download
        double progress = 0;
        ui::Ref<ui::Task> nextStep;
    };
    using Change = std::function<void(SampleLibrary& library)>;

    velmora::Promise<velmora::Done> change(velmora::LibraryChange kind, Change change);
    void report(velmora::LibraryChange change);
    void writeAfter(double seconds);
    void checkForNewDay();

    void add(const Podcast& podcast);
    void add(const Episode& episode);
    void drop(const Episode& episode);
    void subscribe(const Podcast& podcast);
    void changeHeld(const Episode& episode, const std::function<void(HeldEpisode&)>& change);
    velmora::Promise<velmora::Done> reset(bool HeldEpisode::*state, const std::string& episodeUuid);
    void continueDownload(const Episode& episode);
    void endDownload(const Episode& episode);

    // Models. They are filled like those of the store, but open the library's pages.
    static ui::Ref<velmora::StationDetail> detailOf(const Station& station);
    ui::Ref<velmora::PodcastDetail> detailOf(const Podcast& podcast) const;
    ui::Ref<velmora::LibraryShowLockup> header(const Podcast& podcast) const;  // for the podcast's page
    ui::Ref<velmora::LibraryShowLockup> lockup(const Podcast& podcast) const;  // opens the podcast's page
    std::vector<ui::Ref<velmora::LibraryEpisodeLockup>> lockups(const std::vector<const Episode*>& episodes) const;
    ui::Ref<velmora::EpisodeList> list(const velmora::EpisodeListType& type) const;
    std::vector<const Episode*> episodes(velmora::EpisodeListType::Library kind) const;
    std::vector<const Episode*> nextEpisodes(const Podcast& podcast) const;

    // Update the item's state in the state controllers, which notify the views that show the item.
    void publish(const Podcast& podcast);
    void publish(const Episode& episode);

    const ui::Ref<const Connection> connection_;
    const ui::Ref<const Catalogue> catalogue_;
    const Storefront storefront_;
    const ui::Ref<ui::UserDefaults> file_;
    LibraryContents contents_;
    ui::Ref<ui::Task> writing_;  // pending write of changes
    std::optional<Playback> playback_;
    Question questionBeforeDeletion_;
    std::map<const Episode*, Download> downloads_;
    std::set<const Episode*> additions_;  // episodes that are being added
    int startedDownloads_ = 0;
    int day_;  // current day of the year, since lists show days as "Today"
    const ui::Subscription turns_ = ui::MainQueue::addStep(ui::MainQueue::Step::input, [this] { checkForNewDay(); });
};

}  // namespace host
