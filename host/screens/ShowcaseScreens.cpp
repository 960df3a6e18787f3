#include "host/screens/Visit.h"

namespace host {

// Apps that show what they can do, on store pages and among what a search finds.
std::vector<SampleScreen> showcaseScreens() {
    return {
        inAllWays(visit("showcases", {.address = "page/media"},
                        {scrolledToText("screenshots", "What They Look Like"), scrolledToText("trailers", "Trailers"),
                         scrolledToText("large", "Large Showcases"),
                         scrolledToText("large-upright", "Good ways home, one lamp after the other."),
                         scrolledToText("large-square", "The loudest thing you can do before breakfast."),
                         scrolledToText("compact", "Compact Showcases"),
                         scrolledToText("leading", "Compact Showcases That Begin on the Left"), scrolledTo("end", 1)})),
        inAllWays(visit("videos-found", {{findingInStore("snail")}})),
        visit("upright-videos-found", {{findingInStore("nocturne")}}),
    };
}

}  // namespace host
