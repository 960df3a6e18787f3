/*
 * Builds the sample screens for the top charts, their categories and the editors' choice. Besides
 * taps and scrolling, steps can resize the screen or break the connection while a page is open, to
 * show how a loaded page reacts.
 */
#include "host/screens/Visit.h"
#include "platform/graphics/Screen.h"

namespace host {

using namespace ui;

namespace {

using velmora::LoadError;

// Resizes the window, as when a second app is opened beside this one.
SampleScreen::Step resized(std::string name, Size size) {
    // Changes the bounds of the main screen and ignores the window it is given.
    return {std::move(name), [size](Window&) { Screen::main().setBounds({{}, size}); }};
}

}  // namespace

// The top charts, their list of categories, and the editors' choice.
std::vector<SampleScreen> chartsScreens() {
    const SampleScreen::Step narrow = resized("narrow", {375, 1024}), wide = resized("wide-again", {1024, 768});
    auto connection = ui::make<Connection>();
    auto chooseInVain = [connection](Window& window) {
        // Set only now, so that the page and the earlier choice of "Fiction" load normally and
        // just this choice gets an unreadable answer.
        connection->failure = LoadError::Kind::unreadable;
        tapping("Business")(window);
    };

    // "Episodes" is chosen while the window is 375 points wide, so the last image shows whether
    // the choice survives the return to 1024.
    SampleScreen columns =
        visit("charts-columns", {.address = "charts/comedy"}, {narrow, {"episodes", tapping("Episodes")}, wide});
    columns.sizes = {SampleScreen::tablet, SampleScreen::wideTablet};
    SampleScreen charts = inAllVariants(visit("charts", {.address = "charts"}, {scrolledTo("end", 1)}));
    SampleScreen segments =
        visit("charts-second", {.address = "charts"}, {{"episodes", tapping("Episodes")}, scrolledTo("middle", 0.5)});
    // Replaces the sizes that visit() has set, so this screen is drawn for the phone alone.
    segments.sizes = {SampleScreen::phone};
    return {
        charts,
        segments,
        columns,
        visit("charts-four", {.address = "charts/fiction"}, {{"last", tapping("Short")}}),
        inAllVariants(visit("charts-categories",
                            {.way = {tapping("All Categories")}, .address = "charts", .connection = connection},
                            {{"chosen", tapping("Fiction")}, {"again", tapping("Fiction")}, {"broken", chooseInVain}})),
        visit("charts-error", {.address = "charts", .failure = LoadError::Kind::failed, .connection = connection},
              {{"retry", retrying(connection)}}),
        inAllVariants(visit("editors-choice", {.address = "page/samples"},
                            {scrolledToText("closed", "editorsChoice"), {"opened", tapping("Kept for a bad day")}})),
    };
}

}  // namespace host
