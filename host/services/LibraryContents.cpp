/*
 * Reads the user's library from a file into plain records and writes it back. On reading,
 * addresses become pointers into the catalogue, and a list that the user's file lacks comes from
 * the catalogue's own library. On writing, the pointers become addresses again, and just the lists
 * that differ from the file are stored. The describe() functions and the written() functions must
 * agree on the keys, since one side reads what the other wrote.
 */
#include "host/services/LibraryContents.h"

#include <algorithm>

namespace host {

using velmora::FlowPage;
using Contents = LibraryContents;
using ui::Value;

// Reading.

template <class Thing>
static void read(const Entry& entry, const Thing*& thing) {
    // Needs an entry with a catalogue, which is why list() passes it to userList(). A thing of
    // another type counts as not found.
    thing = entry.catalogue->find<Thing>(entry.text());
    if (!thing) entry.fail("is not the address of such an item");
}

static void read(const Entry& entry, FlowPage& page) {
    // Tries the pages in order until a name matches. After the last one the loop ends and the
    // entry is refused.
    for (page = {}; page <= velmora::lastFlowPage; page = FlowPage(int(page) + 1))
        if (name(page) == entry.text()) return;
    entry.fail("is not the name of a page");
}

static void read(const Entry& entry, ui::Date& date) {
    auto value = entry.value.date();
    if (!value) entry.fail("is not a date");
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
    // Must be read before the end of this function, which uses the episode's duration. If it is
    // absent or unknown this throws, so the pointer is not null there.
    fields.needs("episode", held.episode);
    fields.takes("isInLibrary", held.isInLibrary);
    fields.takes("isSaved", held.isSaved);
    fields.takes("isDownloaded", held.isDownloaded);
    fields.takes("isDownloading", held.isDownloading);
    fields.takes("elapsed", held.elapsed);
    fields.takes("endedOn", held.endedOn);
    fields.takes("isEndKnown", held.isEndKnown);

    int daysAgo = 0;  // used by the catalogue's library, whose days are relative to today
    // Read after "endedOn", so it wins if an entry has both.
    if (fields.takes("endedDaysAgo", daysAgo)) held.endedOn = dateBefore(daysAgo);
    // In an episode of 3600 seconds, 4000 becomes 3600 and -5 becomes 0.
    held.elapsed = std::clamp(held.elapsed, 0.0, held.episode->duration());
}

// Reads a list from the user's file, or from the catalogue if the file lacks it.
template <class Thing>
static std::vector<Thing> list(const char* name, const Catalogue& catalogue, ui::UserDefaults& file) {
    auto list = userList<Thing>(name, file, &catalogue);
    const Entry* original = catalogue.file("library");
    // Also used if the user's value is not a list at all. An empty list does count as present, so
    // a user who removed everything does not get the catalogue's items back.
    if (!list && original) list = readIfValid<std::vector<Thing>>(original->field(name));
    return list.value_or(std::vector<Thing>());
}

LibraryContents LibraryContents::read(const Catalogue& catalogue, ui::UserDefaults& file) {
    LibraryContents contents;
    contents.menu = list<MenuRow>("menu", catalogue, file);
    contents.shows = list<Show>("shows", catalogue, file);
    contents.stations = list<Station>("stations", catalogue, file);
    // Keyed by episode, so if one is listed twice the later entry replaces the earlier.
    for (const HeldEpisode& held : list<HeldEpisode>("episodes", catalogue, file))
        contents.episodes[held.episode] = held;
    return contents;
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
    // The overload is chosen by the type of the element, and those for stations and episodes are
    // found although they are declared further down.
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
    // "endedDaysAgo" is not written: by now it is a fixed date in endedOn. Without a date a null
    // is stored, which takes() treats as a missing field, so it reads back as no date.
    return Value::Map{{"episode", held.episode->address()},
                      {"isInLibrary", held.isInLibrary},
                      {"isSaved", held.isSaved},
                      {"isDownloaded", held.isDownloaded},
                      {"isDownloading", held.isDownloading},
                      {"elapsed", held.elapsed},
                      {"endedOn", held.endedOn ? Value(*held.endedOn) : Value()},
                      {"isEndKnown", held.isEndKnown}};
}

void LibraryContents::write(ui::UserDefaults& file) const {
    Value::Map changed;
    auto keep = [&](const char* name, const Value& list) {
        // A list that the file lacks differs too, so the first write stores even those that came
        // from the catalogue. From then on the user's copy is the one that is read.
        if (file.value(name) != list) changed[name] = list;
    };
    std::vector<HeldEpisode> held;
    for (const auto& [episode, each] : episodes) held.push_back(each);
    // The episodes are keyed by pointer, whose order can vary between runs. Sorting by address
    // gives equal contents equal lists, so the comparison in keep() does not see a change where
    // there is none.
    std::ranges::sort(held, {}, [](const HeldEpisode& each) { return each.episode->address(); });
    keep("menu", written(menu));
    keep("shows", written(shows));
    keep("stations", written(stations));
    keep("episodes", written(held));
    // The changed lists go to the file in a single call, and without changes it is left alone.
    if (!changed.empty()) file.set(std::move(changed));
}

}  // namespace host
