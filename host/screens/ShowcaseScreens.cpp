#include "host/screens/Visit.h"
#include "platform/base/MainQueue.h"

namespace host {

// Scrolls the row in the center of the window forward by this number of items.
static SampleScreen::Act draggingRow(int times) {
    return [times](ui::Window& window) {
        for (int i = 0; i < times; ++i) {
            dragForward(window, window.bounds().center());
            ui::MainQueue::runFor(SampleScreen::timeToSettle);
        }
    };
}

// Apps with screenshots or videos, on store pages and in search results.
std::vector<SampleScreen> showcaseScreens() {
    return {
        inAllVariants(visit("showcases", {.address = "page/media"},
                            {scrolledToText("screenshots", "What They Look Like"),
                             {"screenshots-wide", draggingRow(3)},
                             {"screenshots-mixed", draggingRow(1)},
                             scrolledToText("trailers", "Trailers"),
                             scrolledToText("large", "Large Showcases"),
                             scrolledToText("large-upright", "Good ways home, one lamp after the other."),
                             scrolledToText("large-square", "The loudest thing you can do before breakfast."),
                             scrolledToText("compact", "Compact Showcases"),
                             scrolledToText("leading", "Compact Showcases That Begin on the Left"),
                             scrolledTo("end", 1)})),
        inAllVariants(visit("videos-found", {{searchingStore("snail")}})),
        visit("upright-videos-found", {{searchingStore("nocturne")}}),
    };
}

}  // namespace host
