/*
 * Lists one sample screen for each tab of the specimen page it shows, differing in steps, text
 * sizes and reading direction. The entries share their lists of steps and sizes, so a change to
 * one of those lists reaches each screen that uses it.
 */
#include "host/screens/SampleScreen.h"
#include "host/screens/specimen/Specimen.h"

namespace host {

using namespace ui;

std::vector<SampleScreen> specimenScreens() {
    using Tab = Specimen::Tab;
    // Both lambdas take the tab by value, since the inner one runs after this function has
    // returned.
    auto opening = [](Tab tab) { return [tab](Window& window) { openSpecimen(window, tab); }; };
    const std::vector textSizes{ContentSizeCategory::extraSmall, ContentSizeCategory::extraExtraExtraLarge};
    const std::vector toTheEnd{scrolledTo("middle", 0.5), scrolledTo("end", 1)};
    return {
        {.name = "type", .open = opening(Tab::type), .steps = {scrolledTo("end", 1)}, .textSizes = textSizes},
        {.name = "text", .open = opening(Tab::text), .steps = toTheEnd, .textSizes = textSizes, .readsBothWays = true},
        {.name = "controls",
         .open = opening(Tab::controls),
         .steps = toTheEnd,
         .textSizes = textSizes,
         .readsBothWays = true},
        {.name = "bars", .open = opening(Tab::bars), .steps = toTheEnd, .readsBothWays = true},
        {.name = "layers", .open = opening(Tab::layers), .steps = toTheEnd},
        {.name = "icons", .open = opening(Tab::icons), .steps = toTheEnd},
    };
}

}  // namespace host
