#include "host/services/SampleLibrary.h"

#include <algorithm>

#include "kit/actions/FlowAction.h"
#include "kit/models/StationDetail.h"

namespace host {

using namespace velmora;

// Its file

template <class Thing>
static void read(const Entry& entry, const Thing*& thing) {
    thing = entry.catalogue->find<Thing>(entry.text());
    if (!thing) entry.fail("names nothing of this kind");
}

static void read(const Entry& entry, FlowPage& page) {
    for (page = {}; page <= FlowPage::finance; page = FlowPage(int(page) + 1))
        if (name(page) == entry.text()) return;
    entry.fail("is no page");
}

static void describe(Fields& fields, SampleLibrary::MenuRow& row) {
    fields.needs("title", row.title);
    fields.needs("page", row.page);
}

static void describe(Fields& fields, SampleLibrary::Show& show) {
    fields.needs("podcast", show.podcast);
    fields.takes("isSubscribed", show.isSubscribed);
}

static void describe(Fields& fields, SampleLibrary::HeldEpisode& held) {
    fields.needs("episode", held.episode);
    fields.takes("isSaved", held.isSaved);
    fields.takes("isDownloaded", held.isDownloaded);
    fields.takes("minutesPlayed", held.minutesPlayed);
    fields.takes("playedDaysAgo", held.playedDaysAgo);
}

static void describe(Fields& fields, SampleLibrary::NamedStation& station) {
    fields.needs("name", station.name);
    fields.needs("title", station.title);
}

static void describe(Fields& fields, SampleLibrary::Contents& contents) {
    fields.needs("menu", contents.menu);
    fields.needs("shows", contents.shows);
    fields.needs("stations", contents.stations);
    fields.needs("episodes", contents.episodes);
}

namespace {

// The item of that uuid in a list. A request for any other one is refused.
template <class Item>
auto place(std::vector<Item>& items, const std::string& wanted, auto uuidOf) {
    auto found = std::ranges::find(items, wanted, uuidOf);
    if (found == items.end()) throw Refusal{LoadError::Kind::notFound};
    return found;
}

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
std::string uuidOfStation(const SampleLibrary::NamedStation& station) {
    return SampleLibrary::uuid("station/" + station.name);
}

}  // namespace

SampleLibrary::SampleLibrary(Ref<const Connection> connection, Ref<const Catalogue> catalogue)
    : connection_(std::move(connection)), catalogue_(std::move(catalogue)) {
    Contents contents;
    if (auto file = catalogue_->file("library")) contents = readIfSound<Contents>(*file).value_or(Contents());
    for (const MenuRow& row : contents.menu) {
        auto action = make<FlowAction>(row.page);
        action->title = row.title;
        menu_.push_back(action);
    }
    stations_ = std::move(contents.stations);
    for (const Show& show : contents.shows) add(show);
    for (const HeldEpisode& held : contents.episodes) episodes_[held.episode] = held;

    for (const Category& category : catalogue_->categories()) {
        for (const Podcast& podcast : category.podcasts) {
            tell(podcast);
            for (const Episode& episode : podcast.episodes) tell(episode);
        }
    }
}

void SampleLibrary::add(const Show& show) {
    shows_.push_back(show);
    for (const Episode& episode : show.podcast->episodes) episodes_.try_emplace(&episode, HeldEpisode{&episode});
}

// Lists and their changes

Promise<std::vector<Ref<Action>>> SampleLibrary::menu() {
    return connection_->ask([library = Ref<SampleLibrary>(this)] { return library->menu_; });
}

Promise<std::vector<Ref<StationDetail>>> SampleLibrary::stations() {
    return connection_->ask([library = Ref<SampleLibrary>(this)] {
        std::vector<Ref<StationDetail>> details;
        for (const NamedStation& station : library->stations_) {
            auto detail = make<StationDetail>();
            detail->uuid = uuidOfStation(station);
            detail->url = Catalogue::url("station/" + station.name);
            detail->title = station.title;
            details.push_back(detail);
        }
        return details;
    });
}

Promise<Done> SampleLibrary::setMenu(std::vector<Ref<Action>> actions) {
    return change(LibraryChange::menu,
                  [actions = std::move(actions)](SampleLibrary& library) { library.menu_ = actions; });
}

Promise<Done> SampleLibrary::deleteShow(std::string podcastUuid) {
    return change(LibraryChange::shows, [podcastUuid](SampleLibrary& library) {
        auto show = place(library.shows_, podcastUuid, uuidOfShow);
        const Podcast& podcast = *show->podcast;
        library.shows_.erase(show);
        library.tell(podcast);
        for (const Episode& episode : podcast.episodes) library.drop(episode);
    });
}

Promise<Done> SampleLibrary::moveShow(std::string podcastUuid, int index) {
    return change(LibraryChange::shows, [podcastUuid, index](SampleLibrary& library) {
        move(library.shows_, place(library.shows_, podcastUuid, uuidOfShow), index);
    });
}

Promise<Done> SampleLibrary::deleteStation(std::string stationUuid) {
    return change(LibraryChange::stations, [stationUuid](SampleLibrary& library) {
        library.stations_.erase(place(library.stations_, stationUuid, uuidOfStation));
    });
}

Promise<Done> SampleLibrary::moveStation(std::string stationUuid, int index) {
    return change(LibraryChange::stations, [stationUuid, index](SampleLibrary& library) {
        move(library.stations_, place(library.stations_, stationUuid, uuidOfStation), index);
    });
}

Promise<Done> SampleLibrary::deleteEpisode(std::string episodeUuid) {
    return change(LibraryChange::episodes, [episodeUuid](SampleLibrary& library) {
        auto episode = library.find<Episode>(episodeUuid);
        if (!library.episodes_.contains(episode)) throw Refusal{LoadError::Kind::notFound};
        library.drop(*episode);
    });
}

Promise<Done> SampleLibrary::change(LibraryChange kind, Change change) {
    return connection_->ask([library = Ref<SampleLibrary>(this), kind, change = std::move(change)] {
        change(*library);
        library->report(kind);
        return Done();
    });
}

void SampleLibrary::observeChanges(Weak<ui::Object> observer, std::function<void(LibraryChange)> handler) {
    std::erase_if(observers_, [](const auto& known) { return !known.first.lock(); });
    observers_.emplace_back(std::move(observer), std::move(handler));
}

void SampleLibrary::report(LibraryChange change) {
    for (const auto& [observer, handler] : std::vector(observers_))
        if (auto isAlive = observer.lock()) handler(change);
}

}  // namespace host
