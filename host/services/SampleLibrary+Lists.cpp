/*
 * Builds the rows of the library's lists and answers the requests for shows, stations and
 * episodes. A request picks and sorts pointers to catalogue items first, and turns them into
 * lockups at the end, so that filters and orders work on plain data. Lockups are made anew for
 * each answer, which lets a caller such as the station page change their actions without touching
 * other lists. Episode lists of all types go through one method that chooses the episodes by the
 * type's variant.
 */
#include <algorithm>
#include <climits>

#include "host/services/SampleLibrary.h"
#include "kit/actions/FlowAction.h"
#include "kit/actions/LibraryOfferActions.h"
#include "kit/actions/PlayActions.h"
#include "kit/models/EpisodeList.h"
#include "kit/models/LibraryLockups.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/models/Station.h"
#include "platform/base/Cases.h"

// The lists that the library's pages show.

namespace host {

using namespace velmora;

namespace {

// Takes the first episode as the latest, so a podcast's episodes must be held newest first.
// INT_MAX puts a podcast without episodes behind the others and outside any limit of days.
int daysSinceLastEpisode(const Podcast& podcast) {
    return podcast.episodes.empty() ? INT_MAX : podcast.episodes.front().daysAgo;
}

// Groups the episodes by podcast. The groups are in the order of their first episodes.
std::vector<std::vector<const Episode*>> byPodcast(const std::vector<const Episode*>& episodes) {
    // No group is ever empty, as each begins with an episode, so front() is valid in the search.
    // Episodes A1, B1, A2 give the groups A1, A2 and B1.
    std::vector<std::vector<const Episode*>> groups;
    for (const Episode* episode : episodes) {
        auto isOfSame = [&](const auto& group) { return group.front()->podcast == episode->podcast; };
        auto group = std::ranges::find_if(groups, isOfSame);
        group == groups.end() ? groups.push_back({episode}) : group->push_back(episode);
    }
    return groups;
}

// Makes the episodes open with the station's uuid, so that the station continues after them.
void openWithStation(const std::vector<Ref<LibraryEpisodeLockup>>& episodes, const std::string& stationUuid) {
    // Replaces the click action that lockup has set, so it must run after the lockups are made.
    for (const auto& episode : episodes) {
        auto open = make<StationEpisodeDetailsFlowAction>(FlowPage::stationEpisodeDetails,
                                                          ui::Url::parse(episode->episodeUuid));
        open->stationUuid = stationUuid;
        episode->clickAction = open;
    }
}

}  // namespace

// Models.

Ref<LibraryShowLockup> SampleLibrary::header(const Podcast& podcast) const {
    // The row without a link to its page. detailOf builds on this method and not on lockup,
    // because lockup calls actionTo, which calls detailOf again for a podcast and would never end.
    auto header = make<LibraryShowLockup>();
    storefront_.fill(*header, podcast.address());
    header->podcastUuid = uuid(podcast.address());
    // Clears whatever link the storefront has filled in. Only lockup sets one to the library's
    // page.
    header->clickAction = nullptr;
    auto offer = make<LibraryPodcastOfferAction>();
    offer->podcastUuid = header->podcastUuid;
    header->buttonAction = offer;
    header->offerDisplayProperties = make<OfferDisplayProperties>();
    header->offerDisplayProperties->kind = OfferKind::podcast;
    header->offerDisplayProperties->itemId = header->podcastUuid;
    header->offerDisplayProperties->title = "Subscribe";
    header->providerAction = storefront_.searchFor(podcast.maker);
    return header;
}

// Passes the uuid and not the plain address, since actionTo recognizes a podcast only by its uuid.
Ref<LibraryShowLockup> SampleLibrary::lockup(const Podcast& podcast) const {
    auto lockup = header(podcast);
    lockup->clickAction = actionTo(lockup->podcastUuid);
    return lockup;
}

// Relies on fill to create offerDisplayProperties, which is written to here without a check. Its
// itemId is the uuid, one of the two names under which the episode's states are set. The button
// and the context menu share one action object, so a change to one shows in the other.
Ref<LibraryEpisodeLockup> SampleLibrary::lockup(const Episode& episode) const {
    auto lockup = make<LibraryEpisodeLockup>();
    storefront_.fill(*lockup, episode.address());
    lockup->episodeUuid = uuid(episode.address());
    lockup->duration = episode.duration();
    lockup->clickAction = actionTo(episode.address());
    lockup->offerDisplayProperties->itemId = lockup->episodeUuid;
    auto offer = make<LibraryEpisodeOfferAction>();
    offer->episodeUuid = lockup->episodeUuid;
    lockup->buttonAction = lockup->contextAction = offer;
    return lockup;
}

// Keeps the order of the episodes, so callers sort before they call.
std::vector<Ref<LibraryEpisodeLockup>> SampleLibrary::lockups(const std::vector<const Episode*>& episodes) const {
    std::vector<Ref<LibraryEpisodeLockup>> lockups;
    for (const Episode* episode : episodes) lockups.push_back(lockup(*episode));
    return lockups;
}

// Shows.

Promise<std::vector<Ref<LibraryShowLockup>>> SampleLibrary::shows(ShowsOrder order) {
    return connection_->ask([library = Ref<SampleLibrary>(this), order] {
        // A copy, since sorting the contents themselves would undo the order that the user has
        // made with moveShow. Any order other than the two below leaves the shows as the library
        // holds them.
        auto shows = library->contents_.shows;
        if (order == ShowsOrder::title)
            std::ranges::sort(shows, {}, [](const Show& show) { return show.podcast->title; });
        if (order == ShowsOrder::recentlyUpdated)
            std::ranges::stable_sort(shows, {}, [](const Show& show) { return daysSinceLastEpisode(*show.podcast); });
        std::vector<Ref<LibraryShowLockup>> lockups;
        for (const Show& show : shows) lockups.push_back(library->lockup(*show.podcast));
        return lockups;
    });
}

Promise<std::vector<Ref<LibraryShowLockup>>> SampleLibrary::recentlyUpdatedShows() {
    return connection_->ask([library = Ref<SampleLibrary>(this)] {
        // In days, and inclusive: a podcast whose last episode is 14 days old is listed, one of 15
        // days is not. One without episodes counts as INT_MAX days and drops out as well.
        constexpr int recently = 14;
        std::vector<const Podcast*> podcasts;
        for (const Show& show : library->contents_.shows) {
            if (show.isSubscribed && daysSinceLastEpisode(*show.podcast) <= recently) podcasts.push_back(show.podcast);
        }
        std::ranges::stable_sort(podcasts, {}, [](const Podcast* podcast) { return daysSinceLastEpisode(*podcast); });
        std::vector<Ref<LibraryShowLockup>> lockups;
        for (const Podcast* podcast : podcasts) {
            lockups.push_back(library->lockup(*podcast));
            // Replaces the lockup's subtitles with the age of the last episode, the value that the
            // list is sorted by.
            lockups.back()->subtitles = {{dayText(daysSinceLastEpisode(*podcast))}};
        }
        return lockups;
    });
}

// Stations.

Promise<Ref<velmora::Station>> SampleLibrary::station(ui::Url url) {
    return connection_->ask([library = Ref<SampleLibrary>(this), url] {
        // A copy of the station without shows that have left the library, so the loop over its
        // podcasts below makes no rows for them.
        auto held = library->heldStation(uuid(Catalogue::address(url)));
        if (!held) throw Refusal{LoadError::Kind::notFound};
        auto station = make<velmora::Station>();
        station->detail = detailOf(*held);
        auto episodes = library->episodesOf(*held);
        std::vector<const Episode*> saved;
        // The saved episodes must be copied out before the next step erases them from the others.
        // Both lists keep the order of episodesOf, and no episode is in both.
        std::ranges::copy_if(episodes, std::back_inserter(saved),
                             [&](const Episode* episode) { return library->held(*episode).isSaved; });
        std::erase_if(episodes, [&](const Episode* episode) { return library->held(*episode).isSaved; });
        station->episodes = library->lockups(episodes);
        station->savedEpisodes = library->lockups(saved);
        openWithStation(station->episodes, station->detail->uuid);
        openWithStation(station->savedEpisodes, station->detail->uuid);
        // Each podcast gets a row, even if none of its episodes is in the lists above. The row
        // carries two uuids, of the station and of the show, and these are what the StationShow
        // list is looked up by.
        for (const Podcast* podcast : held->podcasts) {
            auto action = make<StationShowEpisodesFlowAction>(FlowPage::stationShowEpisodes);
            action->title = podcast->title;
            action->stationUuid = station->detail->uuid;
            action->stationShowUuid = uuid(podcast->address());
            station->actions.push_back(action);
        }
        station->settingsAction = library->actionTo("station-settings/" + held->name);
        return station;
    });
}

// Episodes.

Promise<Ref<EpisodeList>> SampleLibrary::episodes(EpisodeListType type) {
    return connection_->ask([library = Ref<SampleLibrary>(this), type] { return library->list(type); });
}

// Throws a Refusal if the podcast or station is not in the library, so it has to run inside a
// request.
Ref<EpisodeList> SampleLibrary::list(const EpisodeListType& type) const {
    using Type = EpisodeListType;
    using Library = Type::Library;
    auto list = make<EpisodeList>();
    auto add = [&](std::optional<std::string> title, const std::vector<const Episode*>& episodes) {
        list->sections.push_back({std::move(title), lockups(episodes)});
    };
    // Adds one section without a title, even if no episode is wanted. An empty list therefore
    // still has a section.
    auto ofPodcast = [&](const std::string& uuid, auto isWanted) {
        auto podcast = heldPodcast(uuid);
        if (!podcast) throw Refusal{LoadError::Kind::notFound};
        std::vector<const Episode*> episodes;
        for (const Episode& episode : podcast->episodes)
            if (isWanted(held(episode))) episodes.push_back(&episode);
        add({}, episodes);
    };
    std::visit(ui::Cases{[&](const Type::PodcastUnplayed& unplayed) {
                             ofPodcast(unplayed.podcastUuid,
                                       [](const HeldEpisode& held) { return held.isInLibrary && !held.isPlayed(); });
                         },
                         [&](const Type::PodcastEpisodes& all) {
                             // Takes episodes that are not in the library too, unlike the unplayed
                             // ones above.
                             ofPodcast(all.podcastUuid, [](const HeldEpisode&) { return true; });
                         },
                         [&](const Type::PodcastSaved& saved) {
                             ofPodcast(saved.podcastUuid, [](const HeldEpisode& held) { return held.isSaved; });
                         },
                         [&](const Type::StationShow& show) {
                             // Starts from the station's own episodes, so its order holds, and so
                             // does its setting to play only unplayed ones.
                             auto station = heldStation(show.stationUuid);
                             if (!station) throw Refusal{LoadError::Kind::notFound};
                             auto episodes = episodesOf(*station);
                             std::erase_if(episodes, [&](const Episode* episode) {
                                 return uuid(episode->podcast->address()) != show.showUuid;
                             });
                             add({}, episodes);
                         },
                         [&](Library kind) {
                             auto episodes = this->episodes(kind);
                             if (kind != Library::downloaded) return add({}, episodes);
                             // Only downloads are split into titled sections, one per podcast.
                             // Without downloads there is no section at all, but the action below
                             // is still there.
                             for (const auto& group : byPodcast(episodes)) add(group.front()->podcast->title, group);
                             list->actions = {make<FlowAction>(FlowPage::downloadingEpisodes)};
                             list->actions.back()->title = "Downloading";
                         }},
               type.value);
    return list;
}

// Goes through the entries of all held episodes, while the lists of one podcast go through its
// episodes and ask for each.
std::vector<const Episode*> SampleLibrary::episodes(EpisodeListType::Library kind) const {
    using enum EpisodeListType::Library;
    auto isWanted = [kind](const HeldEpisode& held) {
        switch (kind) {
            case allEpisodes:
                return held.isInLibrary;
            case unplayed:
                return held.isInLibrary && !held.isPlayed();
            // Downloaded and saved episodes count by their own flag alone, whether or not
            // isInLibrary is set.
            case downloaded:
                return held.isDownloaded;
            case saved:
                return held.isSaved;
            case inProgress:
                return held.isInLibrary && held.elapsed > 0;
            case recentlyPlayed:
                return held.isInLibrary && held.endedOn;
        }
        // Reached only if kind has a value outside the enumeration.
        return false;
    };
    std::vector<const Episode*> episodes;
    for (const auto& [episode, held] : contents_.episodes)
        if (isWanted(held)) episodes.push_back(episode);
    // The entries are keyed by pointers, so their own order means nothing to the user. Sorting by
    // age and then by name gives the same list each time.
    std::ranges::sort(episodes, {},
                      [](const Episode* episode) { return std::pair(episode->daysAgo, episode->name()); });
    // The filter has let through only episodes with endedOn, so it can be read without a check.
    // The latest comes first: ends at 500 and 900 seconds give 900, 500. Equal times keep the
    // order from above.
    if (kind == recentlyPlayed) {
        std::ranges::stable_sort(episodes, std::ranges::greater(),
                                 [this](const Episode* episode) { return held(*episode).endedOn->secondsSince1970; });
    }
    return episodes;
}

}  // namespace host
