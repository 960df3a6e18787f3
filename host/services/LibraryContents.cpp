#include "host/services/LibraryContents.h"

#include <algorithm>

namespace host {

using velmora::FlowPage;
using Contents = LibraryContents;
using ui::Value;

// Reading.

template <class Thing>
static void read(const Entry& entry, const Thing*& thing) {
    thing = entry.catalogue->find<Thing>(entry.text());
    if (!thing) entry.fail("names nothing of this kind");
}

static void read(const Entry& entry, FlowPage& page) {
    for (page = {}; page <= velmora::lastFlowPage; page = FlowPage(int(page) + 1))
        if (name(page) == entry.text()) return;
    entry.fail("is no page");
}

static void read(const Entry& entry, ui::Date& date) {
    auto value = entry.value.date();
    if (!value) entry.fail("is no date");
    date = *value;
}

static void describe(Fields& fields, Contents::MenuRow& row) {
    fields.needs("title", row.title);
    fields.needs("page", row.page);
}

static void describe(Fields& fields, Contents::Show& show) {
    fields.needs("podcast", show.podcast);
    fields.takes("isSubscribed", show.isSubscribed);
    fields.takes("isFromStore", show.isFromStore);
}

static void describe(Fields& fields, Contents::Station& station) {
    fields.needs("name", station.name);
    fields.needs("title", station.title);
    fields.needs("podcasts", station.podcasts);
    fields.takes("playsOnlyUnplayed", station.playsOnlyUnplayed);
    fields.takes("beginsWithNewest", station.beginsWithNewest);
}

static void describe(Fields& fields, Contents::HeldEpisode& held) {
    fields.needs("episode", held.episode);
    fields.takes("isInLibrary", held.isInLibrary);
    fields.takes("isSaved", held.isSaved);
    fields.takes("isDownloaded", held.isDownloaded);
    fields.takes("elapsed", held.elapsed);
    fields.takes("endedOn", held.endedOn);
    fields.takes("isEndKnown", held.isEndKnown);

    int daysAgo = 0;  // of the library that comes with the catalogue, whose days move on
    if (fields.takes("endedDaysAgo", daysAgo)) held.endedOn = dateBefore(daysAgo);
    held.elapsed = std::clamp(held.elapsed, 0.0, held.episode->duration());
}

static void describe(Fields& fields, Contents& contents) {
    std::vector<Contents::HeldEpisode> episodes;
    fields.needs("menu", contents.menu);
    fields.needs("shows", contents.shows);
    fields.needs("stations", contents.stations);
    fields.needs("episodes", episodes);
    for (const Contents::HeldEpisode& held : episodes) contents.episodes[held.episode] = held;
}

LibraryContents LibraryContents::read(const Catalogue& catalogue, const ui::UserDefaults& file) {
    const Entry* original = catalogue.file("library");
    Value::Map lists = original ? original->value.map() : Value::Map();
    for (const char* name : {"menu", "shows", "stations", "episodes"}) {
        auto own = file.value(name);
        if (own && own->kind() == Value::Kind::list) lists[name] = *own;
    }
    return readIfSound<LibraryContents>({&catalogue, "library.json", lists}).value_or(LibraryContents());
}

// Writing.

static Value written(const Podcast* podcast) { return podcast->address(); }

static Value written(const Contents::MenuRow& row) {
    return Value::Map{{"title", row.title}, {"page", name(row.page)}};
}

static Value written(const Contents::Show& show) {
    return Value::Map{
        {"podcast", show.podcast->address()}, {"isSubscribed", show.isSubscribed}, {"isFromStore", show.isFromStore}};
}

template <class Thing>
static Value written(const std::vector<Thing>& things) {
    Value::List list;
    for (const Thing& thing : things) list.push_back(written(thing));
    return list;
}

static Value written(const Contents::Station& station) {
    return Value::Map{{"name", station.name},
                      {"title", station.title},
                      {"podcasts", written(station.podcasts)},
                      {"playsOnlyUnplayed", station.playsOnlyUnplayed},
                      {"beginsWithNewest", station.beginsWithNewest}};
}

static Value written(const Contents::HeldEpisode& held) {
    return Value::Map{{"episode", held.episode->address()},
                      {"isInLibrary", held.isInLibrary},
                      {"isSaved", held.isSaved},
                      {"isDownloaded", held.isDownloaded},
                      {"elapsed", held.elapsed},
                      {"endedOn", held.endedOn ? Value(*held.endedOn) : Value()},
                      {"isEndKnown", held.isEndKnown}};
}

void LibraryContents::write(ui::UserDefaults& file) const {
    auto keep = [&file](const char* name, const Value& list) {
        if (file.value(name) != list) file.set(name, list);
    };
    std::vector<HeldEpisode> held;
    for (const auto& [episode, each] : episodes) held.push_back(each);
    std::ranges::sort(held, {}, [](const HeldEpisode& each) { return each.episode->address(); });
    keep("menu", written(menu));
    keep("shows", written(shows));
    keep("stations", written(stations));
    keep("episodes", written(held));
}

}  // namespace host
