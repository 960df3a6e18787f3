#include "host/screens/Visit.h"

namespace host {

using namespace ui;

namespace {

Visit mediaPage(const std::string& title) { return {{scrolledToText({}, title).act}, "page/media"}; }

SampleScreen::Act tappingPictureAbove(const std::string& caption) {
    return [scroll = scrolledToText({}, caption).act, tap = tapping(caption)](Window& window) {
        scroll(window);
        tap(window);
    };
}

}  // namespace

// Pictures with their captions, and what is bought inside apps.
std::vector<SampleScreen> framedScreens() {
    SampleScreen pictures =
        visit("framed-pictures", mediaPage("A Walk in Four Pictures"),
              {{"gallery", tappingPictureAbove("Nobody has ever seen the train that belongs to it.")},
               {"back", tapping("Done")},
               scrolledToText("from-edge-to-edge", "From Edge to Edge")});
    SampleScreen purchases = visit(
        "purchases-in-apps", mediaPage("For Your Games"),
        {scrolledToText("with-their-apps", "With Their Apps"), scrolledToText("in-the-spotlight", "In the Spotlight"),
         scrolledToText("showcases", "Worth a Closer Look"), scrolledTo("end", 1)});
    for (SampleScreen* screen : {&pictures, &purchases})
        screen->textSizes = {ContentSizeCategory::extraExtraExtraLarge};
    return {pictures, purchases};
}

}  // namespace host
