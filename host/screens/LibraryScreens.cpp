#include "host/screens/Visit.h"
#include "platform/graphics/Screen.h"

namespace host {

using namespace ui;

namespace {

using velmora::LoadError;
using Act = SampleScreen::Act;

Act doing(std::vector<Act> acts) {
    return [acts = std::move(acts)](Window& window) {
        for (const Act& act : acts) {
            act(window);
            MainQueue::runFor(1);
        }
    };
}

// To the width of a phone and back.
void squeeze(Window&) {
    Rect bounds = Screen::main().bounds();
    Screen::main().setBounds({{}, SampleScreen::phone});
    MainQueue::runFor(1);
    Screen::main().setBounds(bounds);
}

void swipeFirstRowOpen(Window&) {
    double right = Screen::main().bounds().width - 40;
    drag({right, 200}, {right - 150, 200});
}

// Where there is room, the bar has the settings in place of this button.
void toEditing(Window& window) {
    if (Screen::main().bounds().width < SampleScreen::tablet.width) tapping("Edit")(window);
}

// A page while it is loaded, when that fails, and with nothing on it.
std::vector<SampleScreen> withoutContent(const std::string& name, const Visit& way) {
    Visit loading = way, failed = way, empty = way;
    loading.delay = 60;
    failed.failure = LoadError::Kind::offline;
    empty.library = emptyLibrary;
    return {visit(name + "-loading", loading), visit(name + "-error", failed), visit(name + "-empty", empty)};
}

}  // namespace

// The user's own podcasts.
std::vector<SampleScreen> libraryScreens() {
    const Act toLibrary = tapping("Library"), edit = tapping("Edit");
    const Act chooseTwo =
        doing({edit, tapping("Log 320: Two Rainbows"), tapping("A Vet and the Person Who Ate the Evidence")});
    const Visit podcast{.address = "library/podcast/last-boat-to-ostrelle"};
    std::vector<SampleScreen> screens = {
        inAllWays(
            visit("listen-now", {}, {{"swiped", swipeFirstRowOpen}, scrolledTo("end", 1), {"squeezed", squeeze}})),
        inAllWays(
            visit("library", {{toLibrary}},
                  {scrolledTo("end", 1), {"squeezed", squeeze}, {"editing", doing({scrolledTo("", 0).act, edit})}})),
        visit("recently-updated", {.address = "library/recentlyUpdated"}),
        inAllWays(visit("shows", {.address = "library/shows"},
                        {scrolledTo("end", 1), {"editing", doing({scrolledTo("", 0).act, edit})}})),
        visit("shows-sorted", {.address = "library/shows"}, {{"sheet", tapping("Sort")}}),
        inAllWays(visit("episodes", {.address = "library/unplayedEpisodes"},
                        {scrolledTo("end", 1), {"chosen", doing({scrolledTo("", 0).act, chooseTwo})}})),
        visit("episodes-swiped", {{swipeFirstRowOpen}, "library/unplayedEpisodes"}),
        inAllWays(visit("downloaded", {.address = "library/downloadedEpisodes"}, {scrolledTo("end", 1)})),
        inAllWays(visit("own-station", {.address = "station/on-the-way"}, {scrolledTo("end", 1)})),
        visit("own-station-editing", {{toEditing}, "station/on-the-way"}),
        visit("own-station-empty", {.address = "station/rainy-sundays"}),
        inAllWays(visit("own-podcast", podcast, {scrolledTo("middle", 0.5), scrolledTo("end", 1)})),
        visit("own-podcast-without-store", {.address = "library/podcast/lighthouse-log"}, {scrolledTo("end", 1)}),
        visit("own-podcast-long-texts", {.address = "library/podcast/very-full-account"}, {scrolledTo("end", 1)}),
    };
    auto add = [&](std::vector<SampleScreen> more) { std::ranges::move(more, std::back_inserter(screens)); };
    add(withoutContent("listen-now", {}));
    add(withoutContent("own-podcast", podcast));
    add(withoutContent("library", {{toLibrary}}));
    add(withoutContent("recently-updated", {{toLibrary, tapping("Recently Updated")}}));
    add(withoutContent("shows", {{toLibrary, tapping("Shows")}}));
    add(withoutContent("episodes", {{toLibrary, tapping("Unplayed")}}));
    return screens;
}

}  // namespace host
