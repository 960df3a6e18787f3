#include "host/screens/Visit.h"

namespace host {

using namespace ui;

// What listeners think: at the end of a product's page, and on a page of its own.
std::vector<SampleScreen> reviewsScreens() {
    const std::string podcast = "small-hours-physics";
    auto end = scrolledToText("ratings", "Ratings & Reviews");

    return {
        inAllWays(visit("ratings", {.address = "podcast/" + podcast}, {end})),
    };
}

}  // namespace host
