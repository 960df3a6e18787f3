/*
 * Turns taps on offer buttons into changes of the library, and tells the buttons the outcome
 * through state controllers. A subscription or an added episode first shows as waiting, then goes
 * through change, and whether that succeeds or fails, tell replaces the waiting state with what
 * the library really holds. Downloads are simulated by a chain of timers, each of which works on
 * the episode's entry and starts the next. The entry must stay where it is while a timer is
 * pending.
 */
#include <algorithm>

#include "host/services/SampleLibrary.h"
#include "kit/models/Podcast.h"
#include "platform/base/Date.h"

// What offer buttons ask for, and the states that tell them how it goes on.

namespace host {

using namespace velmora;

namespace {

// The part after the first slash: "episode/12" gives "12". Without a slash, find returns npos,
// npos + 1 wraps to 0, and the whole address is taken.
TolmId storeId(const auto& thing) {
    std::string address = thing.address();
    return TolmId(address.substr(address.find('/') + 1));
}

// An item has two names, and a state machine for each.
template <class State>
void set(const Ref<StateController<State>>& states, const auto& thing, State state) {
    states->setState(storeId(thing), state);
    states->setState(SampleLibrary::uuid(thing.address()), state);
}

}  // namespace

// Accepts either name of an item. A store id gets the kind in front to form the address, and a
// uuid loses its fixed beginning, whose length is that of the uuid of an empty address. A uuid no
// longer than that names nothing and gives null, as does an item that the catalogue does not find.
template <class Thing>
const Thing* SampleLibrary::find(const LibraryItemId& id) const {
    constexpr const char* kind = std::is_same_v<Thing, Podcast> ? "podcast/" : "episode/";
    if (auto storeId = std::get_if<TolmId>(&id)) return catalogue_->find<Thing>(kind + storeId->text());
    const std::string& uuid = std::get<std::string>(id);
    size_t beginning = SampleLibrary::uuid("").size();
    return uuid.size() > beginning ? catalogue_->find<Thing>(uuid.substr(beginning)) : nullptr;
}
template const Episode* SampleLibrary::find(const LibraryItemId& id) const;  // for SampleLibrary.cpp

// Derives the state from the contents each time, so it can be called after any change or failure,
// and must be called after the change is made.
void SampleLibrary::tell(const Podcast& podcast) {
    PodcastState state{PodcastState::NotInLibrary()};
    auto show = std::ranges::find(shows_, &podcast, &Show::podcast);
    if (show != shows_.end()) state.value = PodcastState::InLibrary{uuid(podcast.address()), show->isSubscribed};
    set(podcastStateController(), podcast, state);
}

// Sets all three states of the episode, also if it is not held: then they go back to not in the
// library, without play state and not saved.
void SampleLibrary::tell(const Episode& episode) {
    EpisodeState state{EpisodeState::NotInLibrary()};
    EpisodePlayState playState;
    bool isSaved = false;
    if (auto found = episodes_.find(&episode); found != episodes_.end()) {
        const HeldEpisode& held = found->second;
        std::string uuid = SampleLibrary::uuid(episode.address());
        // A running download goes before the other states, so progress shows as long as it has a
        // value, even 0.
        if (held.downloadProgress) {
            state.value = EpisodeState::Downloading{*held.downloadProgress};
        } else if (held.isDownloaded) {
            state.value = EpisodeState::Downloaded{uuid};
        } else {
            state.value = EpisodeState::InLibrary{uuid};
        }
        // Played goes before in progress. Played 2 days ago becomes now less 172,800 seconds, and
        // 12 of 45 minutes become 720 of 2,700 seconds.
        if (held.playedDaysAgo) {
            playState.value =
                EpisodePlayState::Played{ui::Date{ui::Date::now().secondsSince1970 - *held.playedDaysAgo * 86'400.0}};
        } else if (held.minutesPlayed) {
            playState.value = EpisodePlayState::InProgress{held.minutesPlayed * 60.0, episode.minutes * 60.0};
        }
        isSaved = held.isSaved;
    }
    set(episodeStateController(), episode, state);
    set(playStateController(), episode, playState);
    set(episodeSavedStateController(), episode, isSaved);
}

void SampleLibrary::addPodcast(Ref<velmora::Podcast> feed, std::optional<TolmId> tolmId) {
    if (auto podcast = tolmId ? find<Podcast>(*tolmId) : nullptr) subscribe(*podcast);
}

void SampleLibrary::subscribe(std::string podcastUuid) {
    if (auto podcast = find<Podcast>(podcastUuid)) subscribe(*podcast);
}

// The podcast is captured by reference and used after this method has returned, so it must be an
// item that lives as long as the catalogue.
void SampleLibrary::subscribe(const Podcast& podcast) {
    set(podcastStateController(), podcast, PodcastState{PodcastState::Waiting()});
    auto subscribed = change(LibraryChange::shows, [&podcast](SampleLibrary& library) {
        auto show = std::ranges::find(library.shows_, &podcast, &Show::podcast);
        // A show that is already held keeps its place and only becomes subscribed.
        if (show != library.shows_.end()) {
            show->isSubscribed = true;
        } else {
            library.add({&podcast});
        }
        library.tell(podcast);
        for (const Episode& episode : podcast.episodes) library.tell(episode);
    });
    // Runs only if the change has failed, and takes back the waiting state.
    subscribed.then(nullptr, [library = Ref<SampleLibrary>(this), &podcast](const auto&) { library->tell(podcast); });
}

void SampleLibrary::addStoreEpisode(Ref<StoreEpisode> episode) {
    if (auto found = find<Episode>(episode->tolmId)) add(*found);
}

void SampleLibrary::addEpisode(std::string episodeUuid) {
    if (auto episode = find<Episode>(episodeUuid)) add(*episode);
}

void SampleLibrary::add(const Episode& episode) {
    set(episodeStateController(), episode, EpisodeState{EpisodeState::Waiting()});
    auto added = change(LibraryChange::episodes, [&episode](SampleLibrary& library) {
        // Leaves an existing entry alone, so adding an episode twice loses neither its progress
        // nor its download.
        library.episodes_.try_emplace(&episode, HeldEpisode{&episode});
        library.tell(episode);
    });
    added.then(nullptr, [library = Ref<SampleLibrary>(this), &episode](const auto&) { library->tell(episode); });
}

void SampleLibrary::refreshEpisode(LibraryItemId id) {
    if (auto episode = find<Episode>(id)) tell(*episode);
}

// A download takes four seconds, and ends where the connection does.

void SampleLibrary::downloadEpisode(std::string episodeUuid) {
    // An unknown uuid gives a null pointer, which matches no entry, so it ends at the check below
    // like an episode that is not held.
    auto held = episodes_.find(find<Episode>(episodeUuid));
    if (held == episodes_.end() || held->second.isDownloaded || held->second.downloadProgress) return;
    // Setting a value, even 0, marks the download as running. The check above then refuses a
    // second one, which would run two timers on one entry.
    held->second.downloadProgress = 0;
    continueDownload(held->second);
}

void SampleLibrary::cancelDownload(LibraryItemId id) {
    auto held = episodes_.find(find<Episode>(id));
    if (held != episodes_.end()) endDownload(held->second);
}

void SampleLibrary::continueDownload(HeldEpisode& held) {
    tell(*held.episode);
    // The timer holds the library weakly, so a download does not keep it alive. The entry is held
    // by plain reference, so endDownload must cancel the timer before the entry is erased.
    held.nextStep = ui::MainQueue::after(0.2, [weakLibrary = Weak<SampleLibrary>(this), &held] {
        auto library = weakLibrary.lock();
        if (!library) return;
        *held.downloadProgress += 0.05;
        // Twenty steps of 0.05 may not add up to exactly 1, so the limit is 0.99: the 19th step is
        // at about 0.95, the 20th passes. Set before endDownload, which tells the state.
        held.isDownloaded = *held.downloadProgress > 0.99;
        if (held.isDownloaded || library->connection_->failure) {
            library->endDownload(held);
            // Only the end is reported, and so written to the file. The steps between reach the
            // buttons through tell alone.
            library->report(LibraryChange::episodes);
        } else {
            library->continueDownload(held);
        }
    });
}

// Can be called when no download is running, as cancelDownload and drop do. Clearing the progress
// lets tell show the episode as downloaded or merely in the library.
void SampleLibrary::endDownload(HeldEpisode& held) {
    if (held.nextStep) held.nextStep->cancel();
    held.downloadProgress.reset();
    tell(*held.episode);
}

void SampleLibrary::drop(const Episode& episode) {
    auto held = episodes_.find(&episode);
    if (held == episodes_.end()) return;
    // Must come before the erase, since a pending step would otherwise use an entry that is gone.
    // The last tell then corrects the state, which endDownload has told while the entry was still
    // there.
    endDownload(held->second);
    episodes_.erase(held);
    tell(episode);
}

}  // namespace host
