/*
 * Applies the user's actions to the library's contents and passes the resulting states to the
 * state controllers. Requests arrive with a store id or a library id, which find() resolves to an
 * item of the catalogue. Edits of an episode go through changeHeld(), which also publishes its
 * states but leaves report() to its callers. Subscribing and adding an episode show a waiting
 * state first and run through change(), whose failure publishes the stored state again. Downloads
 * and playback are kept beside the contents, and take precedence when an episode's states are
 * determined.
 */
#include <algorithm>

#include "host/services/SampleLibrary.h"
#include "kit/models/Podcast.h"
#include "platform/base/Date.h"

// Changes requested by offer buttons and the player, and the states that they show.

namespace host {

using namespace velmora;

namespace {

TolmId storeId(const auto& thing) {
    std::string address = thing.address();
    return TolmId(address.substr(address.find('/') + 1));
}

// Sets the state for both ids of an item: the store's and the library's.
template <class State>
void set(const Ref<StateController<State>>& states, const auto& thing, State state) {
    states->setState(storeId(thing), state);
    states->setState(SampleLibrary::uuid(thing.address()), state);
}

}  // namespace

// Reverses both kinds of ids made above. A store id lacks the kind, which is put back in front; a
// library id ends with the whole address, after a beginning whose length is that of uuid("").
// Returns nullptr for an id that is too short or not in the catalogue.
template <class Thing>
const Thing* SampleLibrary::find(const LibraryItemId& id) const {
    constexpr const char* kind = std::is_same_v<Thing, Podcast> ? "podcast/" : "episode/";
    if (auto storeId = std::get_if<TolmId>(&id)) return catalogue_->find<Thing>(kind + storeId->text());
    const std::string& uuid = std::get<std::string>(id);
    size_t beginning = SampleLibrary::uuid("").size();
    return uuid.size() > beginning ? catalogue_->find<Thing>(uuid.substr(beginning)) : nullptr;
}
template const Episode* SampleLibrary::find(const LibraryItemId& id) const;
template const Podcast* SampleLibrary::find(const LibraryItemId& id) const;

SampleLibrary::HeldEpisode SampleLibrary::held(const Episode& episode) const {
    auto held = contents_.episodes.find(&episode);
    // An episode without a record counts as not in the library, so false replaces the default of
    // isInLibrary.
    return held == contents_.episodes.end() ? HeldEpisode{&episode, false} : held->second;
}

void SampleLibrary::changeHeld(const Episode& episode, const std::function<void(HeldEpisode&)>& change) {
    change(contents_.episodes.try_emplace(&episode, HeldEpisode{&episode, false}).first->second);
    publish(episode);
}

void SampleLibrary::publish(const Podcast& podcast) {
    PodcastState state{PodcastState::NotInLibrary()};
    auto show = std::ranges::find(contents_.shows, &podcast, &Show::podcast);
    if (show != contents_.shows.end()) {
        state.value = PodcastState::InLibrary{uuid(podcast.address()), show->isSubscribed};
    }
    set(podcastStateController(), podcast, state);
}

void SampleLibrary::publish(const Episode& episode) {
    const HeldEpisode held = this->held(episode);
    std::string uuid = SampleLibrary::uuid(episode.address());
    EpisodeState state{EpisodeState::NotInLibrary()};
    // The order decides which state wins: an episode in the library that is being downloaded shows
    // its progress, and InLibrary appears only if nothing else applies.
    if (auto download = downloads_.find(&episode); download != downloads_.end()) {
        state.value = EpisodeState::Downloading{download->second.progress};
    } else if (additions_.contains(&episode)) {
        state.value = EpisodeState::Waiting();
    } else if (held.isDownloaded) {
        state.value = EpisodeState::Downloaded{uuid};
    } else if (held.isInLibrary) {
        state.value = EpisodeState::InLibrary{uuid};
    }
    EpisodePlayState playState;
    // The player's position goes before the saved one. A saved position goes before endedOn, so an
    // episode that was started again counts as in progress, not as played.
    if (playback_ && playback_->episode == &episode) {
        playState.value = EpisodePlayState::Current{playback_->elapsed, episode.duration(), playback_->isPaused};
    } else if (held.elapsed > 0) {
        playState.value = EpisodePlayState::InProgress{held.elapsed, episode.duration()};
    } else if (held.endedOn) {
        playState.value = EpisodePlayState::Played{held.isEndKnown ? held.endedOn : std::nullopt};
    }
    set(episodeStateController(), episode, state);
    set(playStateController(), episode, playState);
    set(episodeSavedStateController(), episode, held.isSaved);
}

// Podcasts.

void SampleLibrary::addPodcast(Ref<velmora::Podcast> feed, std::optional<TolmId> tolmId) {
    if (auto podcast = tolmId ? find<Podcast>(*tolmId) : nullptr) subscribe(*podcast);
}

void SampleLibrary::subscribe(std::string podcastUuid) {
    if (auto podcast = find<Podcast>(podcastUuid)) subscribe(*podcast);
}

void SampleLibrary::subscribe(const Podcast& podcast) {
    set(podcastStateController(), podcast, PodcastState{PodcastState::Waiting()});
    // The reference to the podcast is kept until the change is done, so the podcast must outlive
    // it. After a failure, publish() replaces the waiting state by the stored one.
    auto subscribed = change(LibraryChange::shows, [&podcast](SampleLibrary& library) { library.add(podcast); });
    subscribed.then(nullptr,
                    [library = Ref<SampleLibrary>(this), &podcast](const auto&) { library->publish(podcast); });
}

void SampleLibrary::add(const Podcast& podcast) {
    auto& shows = contents_.shows;
    auto show = std::ranges::find(shows, &podcast, &Show::podcast);
    // A podcast that was unsubscribed is still in the list. Only its subscription is renewed, so
    // episodes that were removed from the library meanwhile stay removed.
    if (show != shows.end()) {
        show->isSubscribed = true;
    } else {
        shows.push_back({&podcast});
        for (const Episode& episode : podcast.episodes)
            changeHeld(episode, [](HeldEpisode& held) { held.isInLibrary = true; });
    }
    publish(podcast);
    report(LibraryChange::episodes);
}

void SampleLibrary::unsubscribe(const Podcast& podcast) {
    auto show = std::ranges::find(contents_.shows, &podcast, &Show::podcast);
    if (show == contents_.shows.end()) return;
    show->isSubscribed = false;
    publish(podcast);
    report(LibraryChange::shows);
    report(LibraryChange::episodes);  // Listen Now leaves out this podcast
}

// Episodes.

void SampleLibrary::addStoreEpisode(Ref<StoreEpisode> episode) {
    if (auto found = find<Episode>(episode->tolmId)) add(*found);
}

void SampleLibrary::addEpisode(std::string episodeUuid) {
    if (auto episode = find<Episode>(episodeUuid)) add(*episode);
}

void SampleLibrary::add(const Episode& episode) {
    additions_.insert(&episode);
    publish(episode);
    auto added = change(LibraryChange::episodes, [&episode](SampleLibrary& library) {
        // Erased first, as changeHeld() publishes the state, which would still be Waiting
        // otherwise.
        library.additions_.erase(&episode);
        library.changeHeld(episode, [](HeldEpisode& held) { held.isInLibrary = true; });
    });
    added.then(nullptr, [library = Ref<SampleLibrary>(this), &episode](const auto&) {
        library->additions_.erase(&episode);
        library->publish(episode);
    });
}

void SampleLibrary::drop(const Episode& episode) {
    // Stops the download first, as its remaining steps would otherwise go on and mark the removed
    // episode as downloaded.
    endDownload(episode);
    changeHeld(episode, [&](HeldEpisode& held) { held = {&episode, false}; });
}

void SampleLibrary::refreshEpisode(LibraryItemId id) {
    if (auto episode = find<Episode>(id)) publish(*episode);
}

void SampleLibrary::save(const Episode& episode, bool isSaved) {
    changeHeld(episode, [&](HeldEpisode& held) {
        held.isSaved = isSaved;
        held.isInLibrary |= isSaved;
    });
    report(LibraryChange::episodes);
}

Promise<Done> SampleLibrary::removeFromSaved(std::string episodeUuid) {
    return reset(&HeldEpisode::isSaved, episodeUuid);
}

// Sets the state to false. Fails if it is already false.
Promise<Done> SampleLibrary::reset(bool HeldEpisode::*state, const std::string& episodeUuid) {
    return change(LibraryChange::episodes, [=](SampleLibrary& library) {
        auto episode = library.find<Episode>(episodeUuid);
        if (!episode || !(library.held(*episode).*state)) throw Refusal{LoadError::Kind::notFound};
        library.changeHeld(*episode, [=](HeldEpisode& held) { held.*state = false; });
    });
}

void SampleLibrary::markPlayed(const Episode& episode, bool isPlayed) {
    changeHeld(episode, [&](HeldEpisode& held) {
        // Clears the position in both cases: a remaining one would make isPlayed() false, and show
        // an episode marked as unplayed as in progress.
        held.elapsed = 0;
        held.endedOn = isPlayed ? std::optional(ui::Date::now()) : std::nullopt;
        held.isEndKnown = true;
    });
    report(LibraryChange::episodes);
}

void SampleLibrary::setPlayback(std::optional<Playback> playback) {
    // Replaced before publishing, so that the former episode is no longer taken for the current
    // one and shows its saved position.
    auto former = std::exchange(playback_, playback);
    if (!former && !playback) return;
    if (former && (!playback || former->episode != playback->episode)) publish(*former->episode);
    if (playback) {
        constexpr double firstMoment = 0.001;  // makes the episode count as in progress
        double elapsed = std::max(playback->elapsed, firstMoment);
        // Read before changeHeld() sets the position. The change is thus reported once when the
        // episode begins, not with each new position.
        bool hasJustBegun = held(*playback->episode).elapsed == 0;
        changeHeld(*playback->episode, [&](HeldEpisode& held) { held.elapsed = elapsed; });
        if (hasJustBegun) report(LibraryChange::episodes);
    }

    constexpr double timeBetweenWrites = 5;  // the position changes every second
    // While a write is pending no other is planned here, so the positions that arrive meanwhile
    // don't each cause a write.
    if (!writing_ || !writing_->isPending()) writeAfter(timeBetweenWrites);
}

// Downloads. They take four seconds, and stop if the connection fails.

void SampleLibrary::downloadEpisode(std::string episodeUuid) {
    auto episode = find<Episode>(episodeUuid);
    if (!episode || !held(*episode).isInLibrary || held(*episode).isDownloaded || downloads_.contains(episode)) return;
    downloads_[episode].number = ++startedDownloads_;
    changeHeld(*episode, [](HeldEpisode& held) { held.isDownloading = true; });
    continueDownload(*episode);
    report(LibraryChange::episodes);
}

void SampleLibrary::cancelDownload(LibraryItemId id) {
    auto episode = find<Episode>(id);
    if (!downloads_.contains(episode)) return;
    endDownload(*episode);
    report(LibraryChange::episodes);
}

void SampleLibrary::continueDownload(const Episode& episode) {
    // Twenty steps of 0.05, each after 0.2 seconds, make up the four seconds. The weak reference
    // lets the library be destroyed while a step is pending.
    downloads_[&episode].nextStep = ui::MainQueue::after(0.2, [weakLibrary = Weak<SampleLibrary>(this), &episode] {
        auto library = weakLibrary.lock();
        if (!library) return;
        double& progress = library->downloads_[&episode].progress;
        progress += 0.05;
        // Sums of 0.05 are not exact, so the comparison is with 0.99: 19 steps reach about 0.95,
        // and 20 about 1.
        bool isComplete = progress > 0.99;
        if (!isComplete && !library->connection_->failure) return library->continueDownload(episode);
        // Removes the entry that progress refers to, so only isComplete may be used afterwards. It
        // also has to come before changeHeld(), which would otherwise publish Downloading again.
        library->endDownload(episode);
        library->changeHeld(episode, [&](HeldEpisode& held) { held.isDownloaded = isComplete; });
        library->report(LibraryChange::episodes);
    });
    publish(episode);
}

void SampleLibrary::endDownload(const Episode& episode) {
    // Takes the entry out but keeps it alive, so its step can be cancelled and changeHeld() no
    // longer publishes it as a download.
    auto download = downloads_.extract(&episode);
    if (!download) return;
    download.mapped().nextStep->cancel();
    changeHeld(episode, [](HeldEpisode& held) { held.isDownloading = false; });
}

std::vector<const Episode*> SampleLibrary::downloads() const {
    std::vector<const Episode*> episodes;
    for (const auto& [episode, download] : downloads_) episodes.push_back(episode);
    // The entries are keyed by pointer, so their start numbers are needed to sort them from the
    // oldest download to the newest.
    std::ranges::sort(episodes, {}, [this](const Episode* episode) { return downloads_.at(episode).number; });
    return episodes;
}

Promise<Done> SampleLibrary::removeDownload(std::string episodeUuid) {
    return reset(&HeldEpisode::isDownloaded, episodeUuid);
}

}  // namespace host
