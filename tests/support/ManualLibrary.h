/*
 * Takes the place of the library in tests. Requests that return a promise go through ask(), which
 * records a text such as "moveShow show-1 to 2" and leaves the promise open until the test calls
 * answer() or fail(). The requests of offer buttons return nothing to settle, so they are only
 * noted in a list of their own. Tests can compare these texts, so changing one may also mean
 * changing the tests that expect it.
 */
#pragma once

#include "kit/models/Podcast.h"
#include "kit/providers/LibraryDataProviderProtocol.h"
#include "tests/support/ManualRequests.h"

namespace velmora {

// A library whose requests the test answers. The states of podcasts and episodes are set through the state controllers.
// menu() is in the .cpp file, so that the virtual functions are compiled only there.
class ManualLibrary : public ui::Object, public virtual LibraryDataProviderProtocol, public ManualRequests {
public:
    std::vector<std::string> offers;  // requests of offer buttons, such as "subscribe show-1"

    Promise<std::vector<Ref<Action>>> menu() override;
    // The actions are not kept, so the recorded text is the same for any menu.
    Promise<Done> setMenu(std::vector<Ref<Action>> actions) override { return ask<Done>("setMenu"); }
    Promise<std::vector<Ref<LibraryShowLockup>>> shows(ShowsOrder order) override {
        // Indexed by the value of the order, so the names must stand in the sequence of ShowsOrder
        // and cover all its values. Value 1 gives "shows recentlyUpdated", which is a different
        // request from "recentlyUpdatedShows" below.
        static constexpr const char* names[] = {"title", "recentlyUpdated", "custom"};
        return ask<std::vector<Ref<LibraryShowLockup>>>(std::string("shows ") + names[int(order)]);
    }
    Promise<std::vector<Ref<LibraryShowLockup>>> recentlyUpdatedShows() override {
        return ask<std::vector<Ref<LibraryShowLockup>>>("recentlyUpdatedShows");
    }
    Promise<Ref<LibraryPodcast>> podcast(std::string podcastUuid) override {
        return ask<Ref<LibraryPodcast>>("podcast " + podcastUuid);
    }
    Promise<std::vector<Ref<StationDetail>>> stations() override {
        return ask<std::vector<Ref<StationDetail>>>("stations");
    }
    Promise<Ref<Station>> station(ui::Url url) override { return ask<Ref<Station>>("station " + url.text()); }
    // The type is left out of the text, so requests for different lists can only be told apart by
    // their number.
    Promise<Ref<EpisodeList>> episodes(EpisodeListType type) override { return ask<Ref<EpisodeList>>("episodes"); }
    Promise<std::vector<Ref<LibraryEpisodeLockup>>> listenNowEpisodes() override {
        return ask<std::vector<Ref<LibraryEpisodeLockup>>>("listenNowEpisodes");
    }
    Promise<LibrarySearchResponse> search(std::string term) override {
        return ask<LibrarySearchResponse>("search " + term);
    }

    Promise<Done> deleteShow(std::string podcastUuid) override { return ask<Done>("deleteShow " + podcastUuid); }
    Promise<Done> moveShow(std::string podcastUuid, int index) override {
        return ask<Done>("moveShow " + podcastUuid + " to " + std::to_string(index));
    }
    Promise<Done> deleteStation(std::string stationUuid) override { return ask<Done>("deleteStation " + stationUuid); }
    Promise<Done> moveStation(std::string stationUuid, int index) override {
        return ask<Done>("moveStation " + stationUuid + " to " + std::to_string(index));
    }
    Promise<Done> deleteEpisode(std::string episodeUuid) override { return ask<Done>("deleteEpisode " + episodeUuid); }
    Promise<Done> removeDownload(std::string episodeUuid) override {
        return ask<Done>("removeDownload " + episodeUuid);
    }
    Promise<Done> removeFromSaved(std::string episodeUuid) override {
        return ask<Done>("removeFromSaved " + episodeUuid);
    }

    // Only the feed address is noted, and the ID is ignored.
    void addPodcast(Ref<Podcast> podcast, std::optional<TolmId> tolmId) override {
        offers.push_back("addPodcast " + podcast->feedUrl.text());
    }
    void subscribe(std::string podcastUuid) override { offers.push_back("subscribe " + podcastUuid); }
    void downloadEpisode(std::string episodeUuid) override { offers.push_back("downloadEpisode " + episodeUuid); }
    void cancelDownload(LibraryItemId episode) override { offers.push_back("cancelDownload " + text(episode)); }
    void addStoreEpisode(Ref<StoreEpisode> episode) override {
        offers.push_back("addStoreEpisode " + episode->tolmId.text());
    }
    void addEpisode(std::string episodeUuid) override { offers.push_back("addEpisode " + episodeUuid); }
    void refreshEpisode(LibraryItemId episode) override { offers.push_back("refreshEpisode " + text(episode)); }

private:
    // Marks store IDs with "store ", so that the two kinds stay distinct in the list of offers. A
    // plain string such as "ep-1" is used as it is and gives "cancelDownload ep-1".
    static std::string text(const LibraryItemId& id) {
        auto tolmId = std::get_if<TolmId>(&id);
        return tolmId ? "store " + tolmId->text() : std::get<std::string>(id);
    }
};

}  // namespace velmora
