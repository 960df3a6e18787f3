#pragma once

#include "host/services/Catalogue.h"
#include "host/services/Connection.h"
#include "kit/actions/FlowPage.h"
#include "kit/providers/LibraryDataProviderProtocol.h"

namespace host {

// The library of somebody who has listened to the catalogue for a while. What is changed lasts until the app ends.
class SampleLibrary : public ui::Object, public virtual velmora::LibraryDataProviderProtocol {
public:
    static std::string uuid(const std::string& address) { return "library/" + address; }  // of what the library holds

    explicit SampleLibrary(ui::Ref<const Connection> connection,
                           ui::Ref<const Catalogue> catalogue = Catalogue::shared());

    velmora::Promise<std::vector<ui::Ref<velmora::Action>>> menu() override;
    velmora::Promise<velmora::Done> setMenu(std::vector<ui::Ref<velmora::Action>> actions) override;
    velmora::Promise<std::vector<ui::Ref<velmora::StationDetail>>> stations() override;

    velmora::Promise<velmora::Done> deleteShow(std::string podcastUuid) override;
    velmora::Promise<velmora::Done> moveShow(std::string podcastUuid, int index) override;
    velmora::Promise<velmora::Done> deleteStation(std::string stationUuid) override;
    velmora::Promise<velmora::Done> moveStation(std::string stationUuid, int index) override;
    velmora::Promise<velmora::Done> deleteEpisode(std::string episodeUuid) override;
    void observeChanges(ui::Weak<ui::Object> observer, std::function<void(velmora::LibraryChange)> handler) override;

    void addPodcast(ui::Ref<velmora::Podcast> podcast, std::optional<velmora::TolmId> tolmId) override;
    void subscribe(std::string podcastUuid) override;
    void downloadEpisode(std::string episodeUuid) override;
    void cancelDownload(velmora::LibraryItemId episode) override;
    void addStoreEpisode(ui::Ref<velmora::StoreEpisode> episode) override;
    void addEpisode(std::string episodeUuid) override;
    void refreshEpisode(velmora::LibraryItemId episode) override;

    // What its file tells of it.
    struct MenuRow {
        std::string title;
        velmora::FlowPage page{};
    };
    struct Show {
        const Podcast* podcast = nullptr;
        bool isSubscribed = true;
    };
    struct HeldEpisode {
        const Episode* episode = nullptr;
        bool isSaved = false, isDownloaded = false;
        int minutesPlayed = 0;
        std::optional<int> playedDaysAgo;  // to its end

        std::optional<double> downloadProgress;  // while it is on its way
        ui::Ref<ui::Task> nextStep;
    };
    struct NamedStation {
        std::string name, title;
    };
    struct Contents {
        std::vector<MenuRow> menu;
        std::vector<Show> shows;  // in the user's own order
        std::vector<NamedStation> stations;
        std::vector<HeldEpisode> episodes;  // those that something is known of
    };

private:
    using Change = std::function<void(SampleLibrary& library)>;

    velmora::Promise<velmora::Done> change(velmora::LibraryChange kind, Change change);
    void report(velmora::LibraryChange change);

    void add(const Show& show);
    void add(const Episode& episode);
    void drop(const Episode& episode);
    void subscribe(const Podcast& podcast);
    void continueDownload(HeldEpisode& held);
    void endDownload(HeldEpisode& held);

    template <class Thing>
    const Thing* find(const velmora::LibraryItemId& id) const;  // by the store's name or by the uuid

    // Whoever shows the item hears of its state.
    void tell(const Podcast& podcast);
    void tell(const Episode& episode);

    const ui::Ref<const Connection> connection_;
    const ui::Ref<const Catalogue> catalogue_;
    std::vector<ui::Ref<velmora::Action>> menu_;
    std::vector<Show> shows_;
    std::vector<NamedStation> stations_;
    std::map<const Episode*, HeldEpisode> episodes_;
    std::vector<std::pair<ui::Weak<ui::Object>, std::function<void(velmora::LibraryChange)>>> observers_;
};

}  // namespace host
