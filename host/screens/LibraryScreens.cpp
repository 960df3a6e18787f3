/*
 * Lists the samples of Listen Now and of the library's pages, with content, while loading, after a
 * failure and with an empty library. Pages with content are mostly opened by address, while the
 * states without content are reached by tapping through the menu. For those, the connection is
 * slowed or broken only just before the last tap, so the pages on the way still load as usual.
 */
#include "host/screens/Visit.h"
#include "platform/graphics/Screen.h"

namespace host {

using namespace ui;

namespace {

using velmora::LoadError;
using Act = SampleScreen::Act;

// Resizes the window to a phone's size and back.
void squeeze(Window&) {
    // The old bounds are kept and put back at the end. Running the queue in between lets the
    // window take on the narrow size; without it the two changes would follow each other with
    // nothing laid out between them.
    Rect bounds = Screen::main().bounds();
    Screen::main().setBounds({{}, SampleScreen::phone});
    MainQueue::runFor(1);
    Screen::main().setBounds(bounds);
}

void swipeFirstRowOpen(Window&) {
    // Measured from the right edge so that it fits any width: in a window 375 wide the finger goes
    // from 335 to 185.
    double right = Screen::main().bounds().width - 40;
    drag({right, 200}, {right - 150, 200});
}

bool isWide() { return Screen::main().bounds().width >= SampleScreen::tablet.width; }

// In wide windows, replaces the shows beside the menu by another page.
void toOtherPage(Window& window) {
    if (isWide()) tapping("Saved")(window);
}

// Taps "Recently Updated" in the menu by its position above "Unplayed": a title further down has the same text.
void toRecentlyUpdated(Window&) {
    // Mirrors "In Progress" at "Unplayed", which relies on rows of equal height. With "Unplayed"
    // at 300 and "In Progress" at 344, the tap lands at 2 * 300 - 344 = 256, one row above.
    Point next = placeOf("Unplayed");
    tap({next.x, 2 * next.y - placeOf("In Progress").y});
}

// The page while it is loading, and after loading has failed.
std::vector<SampleScreen> withoutContent(const std::string& name, const std::vector<Act>& way) {
    // Each call makes a connection of its own, so the loading sample and the failing one cannot
    // affect each other.
    auto goingWith = [&](double delay, std::optional<LoadError::Kind> failure) {
        auto connection = ui::make<Connection>();
        Visit visit{.way = way, .connection = connection};
        // Wraps the last act of the copied way and leaves the caller's untouched. The way must
        // hold at least one act, as back() is undefined on an empty vector.
        visit.way.back() = [=, last = way.back()](Window& window) {
            connection->delay = delay;
            connection->failure = failure;
            last(window);
        };
        return visit;
    };
    return {visit(name + "-loading", goingWith(60, {})),
            visit(name + "-error", goingWith(0, LoadError::Kind::offline))};
}

}  // namespace

// Listen Now, and the pages of the library.
std::vector<SampleScreen> libraryScreens() {
    const Act toLibrary = tapping("Library"), edit = tapping("Edit");
    const Act chooseTwo = inOrder({edit, tapping("Log 320: Two Rainbows"), tapping("Today")});
    // Steps go on from where the ones before them ended. That is why editing first scrolls back to
    // the top after a step that went to the end; only the act of that scroll is used, not its
    // name.
    std::vector<SampleScreen> screens = {
        inAllVariants(
            visit("listen-now", {}, {{"swiped", swipeFirstRowOpen}, scrolledTo("end", 1), {"squeezed", squeeze}})),
        visit("listen-now-loading", {.delay = 60}),
        visit("listen-now-error", {.failure = LoadError::Kind::offline}),
        visit("listen-now-empty", {.library = emptyLibrary}),
        inAllVariants(visit("library", {{toLibrary}},
                            {scrolledTo("middle", 0.2),
                             scrolledTo("end", 1),
                             {"squeezed", squeeze},
                             {"editing", inOrder({scrolledTo("", 0).act, edit, scrolledTo("", 1).act})}})),
        inAllVariants(visit("recently-updated", {.address = "library/recentlyUpdated"})),
        inAllVariants(visit("shows", {.address = "library/shows"},
                            {scrolledTo("end", 1), {"editing", inOrder({scrolledTo("", 0).act, edit})}})),
        visit("shows-sorted", {.address = "library/shows"}, {{"sheet", tapping("Sort")}}),
        inAllVariants(visit("episode-list", {.address = "library/unplayedEpisodes"},
                            {scrolledTo("end", 1), {"chosen", inOrder({scrolledTo("", 0).act, chooseTwo})}})),
        visit("episode-row", {.address = "library/unplayedEpisodes"}, {{"swiped", swipeFirstRowOpen}}),
        inAllVariants(visit("downloaded", {.address = "library/downloadedEpisodes"}, {scrolledTo("end", 1)})),
        inAllVariants(visit("own-station", {.address = "station/on-the-way"}, {scrolledTo("end", 1)})),
        visit("own-station-empty", {.address = "station/rainy-sundays"}),
        inAllVariants(visit("own-podcast", {.address = "library/podcast/last-boat-to-ostrelle"},
                            {scrolledTo("middle", 0.5), scrolledTo("end", 1)})),
        visit("own-podcast-without-store", {.address = "library/podcast/lighthouse-log"}, {scrolledTo("end", 1)}),
        visit("own-podcast-long-texts", {.address = "library/podcast/very-full-account"}, {scrolledTo("end", 1)}),
    };
    // The last act of each way opens the page that is to be caught without content; those before
    // it only lead there.
    const std::pair<std::string, std::vector<Act>> pages[] = {
        {"library", {toLibrary}},
        {"recently-updated", {toLibrary, toRecentlyUpdated}},
        {"shows", {toLibrary, toOtherPage, tapping("Shows")}},
        {"episode-list", {toLibrary, tapping("Unplayed")}},
        {"own-podcast", {toLibrary, tapping("Shows"), tapping("A Very Small Heist")}},
        {"own-station", {toLibrary, tapping("On the Way")}},
    };
    for (const auto& [name, way] : pages) {
        std::ranges::move(withoutContent(name, way), std::back_inserter(screens));
        // The two pages whose names start with "own-" are reached by tapping a particular show or
        // station, and get no empty variant. The six ways thus add 6 * 2 + 4 = 16 samples.
        if (!name.starts_with("own-")) screens.push_back(visit(name + "-empty", {.way = way, .library = emptyLibrary}));
    }
    return screens;
}

}  // namespace host
