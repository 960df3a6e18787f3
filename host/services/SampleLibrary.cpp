/*
 * Keeps the user's shows, stations, episodes and menu in memory, reads them from the user defaults
 * at the start and writes them back after changes. Readers answer from contents_ through
 * connection_->ask. Most changes go through change, which runs a function on the library inside
 * such a request and then reports it. A report schedules one write and tells listeners which kind
 * of content has changed. Shows and stations are found by uuids derived from their addresses, and
 * a Refusal for a missing one stops a change before anything is altered.
 */
#include "host/services/SampleLibrary.h"

#include <algorithm>
#include <ctime>

#include "kit/actions/FlowAction.h"
#include "kit/models/LibraryLockups.h"
#include "kit/models/PodcastDetail.h"
#include "kit/models/StationDetail.h"

namespace host {

using namespace velmora;

namespace {

// Returns the position of the item with this uuid. Fails the request if there is none.
template <class Item>
auto place(std::vector<Item>& items, const std::string& wanted, auto uuidOf) {
    // The position is valid only until the vector changes, so callers use it at once.
    auto found = std::ranges::find(items, wanted, uuidOf);
    if (found == items.end()) throw Refusal{LoadError::Kind::notFound};
    return found;
}

// The index is the item's position after the move, and is clamped to the list: in a list of 5, -3
// becomes 0 and 99 becomes 4. The list can't be empty, as item points into it. In A, B, C, D,
// moving A to 2 gives B, C, A, D, and moving D to 1 gives A, D, B, C.
template <class Item>
void move(std::vector<Item>& items, typename std::vector<Item>::iterator item, int index) {
    auto target = items.begin() + std::clamp(index, 0, int(items.size()) - 1);
    if (item < target) {
        std::rotate(item, item + 1, target + 1);
    } else {
        std::rotate(target, item, item + 1);
    }
}

std::string uuidOfShow(const SampleLibrary::Show& show) { return SampleLibrary::uuid(show.podcast->address()); }
// Built from the name, which identifies a station. The title can change without breaking links.
std::string uuidOfStation(const SampleLibrary::Station& station) {
    return SampleLibrary::uuid("station/" + station.name);
}

// In local time, as the day changes for the user at local midnight. It is only compared for
// equality, so the jump back to 0 at New Year counts as a new day like any other.
int dayOfYear() {
    auto now = std::time_t(ui::Date::now().secondsSince1970);
    std::tm day{};
    localtime_r(&now, &day);
    return day.tm_yday;
}

}  // namespace

// Members are initialized in the order of their declaration, not of this list. The connection,
// catalogue and file have to be declared before the members that use them, such as contents_,
// which reads from both catalogue and file.
SampleLibrary::SampleLibrary(Ref<const Connection> connection, Ref<const Catalogue> catalogue,
                             Ref<ui::UserDefaults> file)
    : connection_(std::move(connection)),
      catalogue_(std::move(catalogue)),
      storefront_(catalogue_, Storefront::Pictures::withImages),
      file_(std::move(file)),
      contents_(LibraryContents::read(*catalogue_, *file_)),
      day_(dayOfYear()) {
    // Gives each episode of a held show an entry. Entries read from the file are kept, with their
    // progress.
    for (const Show& show : contents_.shows)
        for (const Episode& episode : show.podcast->episodes)
            contents_.episodes.try_emplace(&episode, HeldEpisode{&episode});
    // Goes through the whole catalogue and not just the library, so that items which are not held
    // have a state as well.
    for (const Category& category : catalogue_->categories()) {
        for (const Podcast& podcast : category.podcasts) {
            publish(podcast);
            for (const Episode& episode : podcast.episodes) {
                publish(episode);
                if (held(episode).isDownloading) downloadEpisode(uuid(episode.address()));  // start it again
            }
        }
    }
}

// Links to pages.

Ref<StationDetail> SampleLibrary::detailOf(const Station& station) {
    auto detail = make<StationDetail>();
    detail->uuid = uuidOfStation(station);
    detail->url = Catalogue::url("station/" + station.name);
    detail->title = station.title;
    return detail;
}

// The store's id is passed on unless the show is held and did not come from the store. Uses
// header, since lockup would lead back here through actionTo.
Ref<PodcastDetail> SampleLibrary::detailOf(const Podcast& podcast) const {
    auto detail = make<PodcastDetail>();
    detail->podcastUuid = uuid(podcast.address());
    detail->lockup = header(podcast);
    auto show = std::ranges::find(contents_.shows, &podcast, &Show::podcast);
    if (show == contents_.shows.end() || show->isFromStore) detail->tolmId = detail->lockup->tolmId;
    return detail;
}

// Accepts a podcast by its uuid and the other pages by their address. An address that leads
// nowhere gives null, so the item that gets the action has no link.
Ref<Action> SampleLibrary::actionTo(const std::string& address) const {
    auto to = [](FlowPage page, FlowAction::PageData data = {}, std::optional<ui::Url> url = {}) {
        auto action = make<FlowAction>(page, std::move(url));
        action->setPageData(std::move(data));
        return action;
    };
    if (auto podcast = address.starts_with(uuid("podcast/")) ? find<Podcast>(address) : nullptr)
        return to(FlowPage::podcast, detailOf(*podcast));
    if (catalogue_->find<Episode>(address)) return to(FlowPage::episodeDetails, {}, ui::Url::parse(uuid(address)));
    if (address == "new-station") return to(FlowPage::createStation, "New Station");
    for (const Station& station : contents_.stations) {
        auto detail = detailOf(station);
        if (address == "station/" + station.name) return to(FlowPage::station, detail, detail->url);
        if (address == "station-settings/" + station.name) return to(FlowPage::stationSettings, detail);
    }
    // Only pages that are in the menu now can be reached this way, so the result changes with
    // setMenu. The plain "library" address does not depend on it.
    for (const LibraryContents::MenuRow& row : contents_.menu)
        if (address == "library/" + std::string(name(row.page))) return to(row.page);
    return address == "library" ? to(FlowPage::library) : nullptr;
}

// Lists and their changes.

Promise<std::vector<Ref<Action>>> SampleLibrary::menu() {
    return connection_->ask([library = Ref<SampleLibrary>(this)] {
        std::vector<Ref<Action>> actions;
        for (const LibraryContents::MenuRow& row : library->contents_.menu) {
            auto action = make<FlowAction>(row.page);
            action->title = row.title;
            if (row.page != FlowPage::downloadingEpisodes)  // which is presented over the app
                action->presentationContext = FlowPresentationContext::showDetail;
            actions.push_back(action);
        }
        return actions;
    });
}

// Replaces the whole menu in the order of the actions. Actions that open no page are left out, and
// a missing title becomes empty text.
Promise<Done> SampleLibrary::setMenu(std::vector<Ref<Action>> actions) {
    return change(LibraryChange::menu, [actions = std::move(actions)](SampleLibrary& library) {
        library.contents_.menu.clear();
        for (const auto& action : actions)
            if (auto flow = ui::as<FlowAction>(action))
                library.contents_.menu.push_back({flow->title.value_or(""), flow->page});
    });
}

Promise<std::vector<Ref<StationDetail>>> SampleLibrary::stations() {
    return connection_->ask([library = Ref<SampleLibrary>(this)] {
        std::vector<Ref<StationDetail>> details;
        for (const Station& station : library->contents_.stations) details.push_back(detailOf(station));
        return details;
    });
}

// An unknown podcast is rejected before the user is asked. Without a question set, the show is
// removed at once. Otherwise the promise stays open until the user answers, and then takes the
// result of removeShow, or an error if the answer is no.
Promise<Done> SampleLibrary::deleteShow(std::string podcastUuid) {
    auto podcast = find<Podcast>(podcastUuid);
    if (!podcast) return Promise<Done>::rejected(make<LoadError>(LoadError::Kind::notFound, podcastUuid));
    if (!questionBeforeDeletion_) return removeShow(*podcast);
    Promise<Done> deletion;
    questionBeforeDeletion_(*podcast, [=, library = Ref<SampleLibrary>(this)](bool isConfirmed) {
        if (!isConfirmed) {
            auto refusal = make<ui::Error>("The show shall stay");
            refusal->setLogged();  // not logged: the user has canceled
            return deletion.reject(refusal);
        }
        library->removeShow(*podcast).whenSettled([=](const Done* done, const Ref<ui::Error>& error) {
            done ? deletion.resolve(*done) : deletion.reject(error);
        });
    });
    return deletion;
}

Promise<Done> SampleLibrary::removeShow(const Podcast& podcast) {
    return change(LibraryChange::shows, [&podcast](SampleLibrary& library) {
        auto& shows = library.contents_.shows;
        // Comes first because it throws if the show is not held, while nothing has been changed
        // yet.
        shows.erase(place(shows, uuid(podcast.address()), uuidOfShow));
        // Stations point to the podcasts they play, so the podcast must leave them as well.
        for (Station& station : library.contents_.stations) std::erase(station.podcasts, &podcast);
        // Must follow the erase, so that the state told is the new one.
        library.publish(podcast);
        for (const Episode& episode : podcast.episodes) library.drop(episode);
        // change reports the shows itself. These two cover the stations and episodes altered along
        // with them, and the three reports still end in a single write.
        library.report(LibraryChange::stations);
        library.report(LibraryChange::episodes);
    });
}

Promise<Done> SampleLibrary::moveShow(std::string podcastUuid, int index) {
    return change(LibraryChange::shows, [podcastUuid, index](SampleLibrary& library) {
        auto& shows = library.contents_.shows;
        move(shows, place(shows, podcastUuid, uuidOfShow), index);
    });
}

Promise<Done> SampleLibrary::deleteStation(std::string stationUuid) {
    return change(LibraryChange::stations, [stationUuid](SampleLibrary& library) {
        auto& stations = library.contents_.stations;
        stations.erase(place(stations, stationUuid, uuidOfStation));
    });
}

Promise<Done> SampleLibrary::moveStation(std::string stationUuid, int index) {
    return change(LibraryChange::stations, [stationUuid, index](SampleLibrary& library) {
        auto& stations = library.contents_.stations;
        move(stations, place(stations, stationUuid, uuidOfStation), index);
    });
}

Promise<Done> SampleLibrary::deleteEpisode(std::string episodeUuid) {
    return change(LibraryChange::episodes, [episodeUuid](SampleLibrary& library) {
        auto episode = library.find<Episode>(episodeUuid);
        // Refuses an episode that is known but not in the library, so that its deletion is not
        // reported as done.
        if (!episode || !library.held(*episode).isInLibrary) throw Refusal{LoadError::Kind::notFound};
        library.drop(*episode);
    });
}

// If the function throws, the request fails with nothing reported or written. Changes already made
// would stay, so a function must check everything before it alters the first thing.
Promise<Done> SampleLibrary::change(LibraryChange kind, Change change) {
    return connection_->ask([library = Ref<SampleLibrary>(this), kind, change = std::move(change)] {
        change(*library);
        library->report(kind);
        return Done();
    });
}

// Even a delay of 0 goes through the main queue, so the write comes after the current turn, while
// listeners are told at once.
void SampleLibrary::report(LibraryChange change) {
    writeAfter(0);
    reportChange(change);
}

// Replaces a pending write, so that all changes of a turn are written at once.
void SampleLibrary::writeAfter(double seconds) {
    if (writing_) writing_->cancel();
    // Holds the library weakly, so a pending write does not keep it alive.
    writing_ = ui::MainQueue::after(seconds, [weakLibrary = Weak<SampleLibrary>(this)] {
        if (auto library = weakLibrary.lock()) library->contents_.write(*library->file_);
    });
}

// Writes now what would be written later. If no write is pending, the file already has the latest
// contents or the write has run, and nothing happens.
void SampleLibrary::writeChanges() {
    if (!writing_ || !writing_->isPending()) return;
    writing_->cancel();
    contents_.write(*file_);
}

// Called in each turn of the main queue, at least once a minute because of the status bar's clock. A timer for midnight
// would be late if the device has slept.
void SampleLibrary::checkForNewDay() {
    int today = dayOfYear();
    // Stores today and compares the day before it in one step, so later calls on the same day
    // return here. Texts and orders that depend on an episode's age are then asked for again.
    if (std::exchange(day_, today) == today) return;
    report(LibraryChange::shows);
    report(LibraryChange::episodes);
}

// Null if the show is not in the library, even if the catalogue has the podcast. Callers turn that
// into a Refusal.
const Podcast* SampleLibrary::heldPodcast(const std::string& uuid) const {
    auto show = std::ranges::find(contents_.shows, uuid, uuidOfShow);
    return show == contents_.shows.end() ? nullptr : show->podcast;
}

bool SampleLibrary::isHeld(const Podcast& podcast) const {
    return std::ranges::count(contents_.shows, &podcast, &Show::podcast) > 0;
}

// Stations.

// Removes deleted shows, which earlier versions have left in stations.
std::optional<SampleLibrary::Station> SampleLibrary::heldStation(const std::string& uuid) const {
    auto found = std::ranges::find(contents_.stations, uuid, uuidOfStation);
    if (found == contents_.stations.end()) return {};
    // A copy, so the filter below leaves the stored station as it is.
    Station station = *found;
    std::erase_if(station.podcasts, [this](const Podcast* podcast) { return !isHeld(*podcast); });
    return station;
}

std::vector<const Episode*> SampleLibrary::episodesOf(const Station& station) const {
    std::vector<const Episode*> episodes;
    for (const Podcast* podcast : station.podcasts) {
        for (const Episode& episode : podcast->episodes) {
            HeldEpisode held = this->held(episode);
            if (held.isInLibrary && (!station.playsOnlyUnplayed || !held.isPlayed())) episodes.push_back(&episode);
        }
    }
    // Negated ages turn the order round: ages 0, 3, 7 become 0, -3, -7, which sorts the episodes
    // as 7, 3, 0. Episodes of the same day stay in the order of the station's podcasts.
    std::ranges::stable_sort(episodes, {}, [&](const Episode* episode) {
        return station.beginsWithNewest ? episode->daysAgo : -episode->daysAgo;
    });
    return episodes;
}

// Replaces any name the station came with by the first free one: if own-1 and own-3 are taken, it
// becomes own-2. The number of a deleted station is used again. Works at once and not through the
// connection, so the uuid can be returned directly.
std::string SampleLibrary::addStation(Station station) {
    int number = 1;
    // Captures the number by reference, so each round of the loop below tests the raised one.
    auto isTaken = [&](const Station& other) { return other.name == "own-" + std::to_string(number); };
    while (std::ranges::any_of(contents_.stations, isTaken)) ++number;
    station.name = "own-" + std::to_string(number);
    // Made before the station is moved into the list, which leaves its name unusable.
    std::string uuid = uuidOfStation(station);
    contents_.stations.push_back(std::move(station));
    report(LibraryChange::stations);
    return uuid;
}

// Finds the station by name, so the name must be the stored one. If the station has been deleted
// meanwhile, nothing is changed or reported.
void SampleLibrary::changeStation(const Station& changed) {
    auto station = std::ranges::find(contents_.stations, changed.name, &Station::name);
    if (station == contents_.stations.end()) return;
    *station = changed;
    report(LibraryChange::stations);
}

}  // namespace host
