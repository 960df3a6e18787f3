/*
 * Lists image sequences for podcast pages, with and without a header, while loading and after a
 * failure. The delays of 60 seconds far outlast the time until an image, so those pages stay in
 * their loading state.
 */
#include "host/screens/Visit.h"

namespace host {

using namespace ui;

using velmora::LoadError;

// A podcast's page in the store.
std::vector<SampleScreen> podcastScreens() {
    const std::string podcast = "podcast/small-hours-physics";
    auto connection = ui::make<Connection>();
    auto comeSlowly = [connection, open = tapping("Forty Doors")](Window& window) {
        // Set right before the tap, so that the page with the link loads quickly and just the
        // podcast's own page is slow.
        connection->delay = 60;
        open(window);
    };
    return {
        inAllVariants(visit("podcast", {.address = podcast}, {scrolledTo("middle", 0.5), scrolledTo("end", 1)})),
        inAllVariants(visit("podcast-with-header", {.address = "podcast/owl-hours"},
                            {scrolledTo("middle", 0.5), scrolledTo("end", 1)})),
        visit("podcast-coming", {.way = {comeSlowly}, .connection = connection, .library = emptyLibrary}),
        visit("podcast-loading", {.address = podcast, .delay = 60}),
        visit("podcast-error", {.address = podcast, .failure = LoadError::Kind::offline}),
    };
}

}  // namespace host
