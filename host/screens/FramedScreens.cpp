#include "host/screens/Visit.h"

namespace host {

using namespace ui;

// Pictures with their captions, and what is bought inside apps.
std::vector<SampleScreen> framedScreens() {
    SampleScreen pictures =
        visit("framed-pictures", {.address = "page/framed"},
              {scrolledToText("without-caption", "Nobody has ever seen the train that belongs to it."),
               scrolledToText("edge-to-edge", "From Edge to Edge")});
    SampleScreen purchases =
        visit("framed-purchases", {.address = "page/framed"},
              {scrolledToText("plain", "For Your Games"), scrolledToText("tiled", "With Their Apps"),
               scrolledToText("spotlight", "In the Spotlight"), scrolledToText("showcases", "Worth a Closer Look"),
               scrolledTo("end", 1)});
    for (SampleScreen* screen : {&pictures, &purchases})
        screen->textSizes = {ContentSizeCategory::extraExtraExtraLarge};
    return {pictures, purchases};
}

}  // namespace host
