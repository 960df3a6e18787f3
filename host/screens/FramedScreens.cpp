/*
 * Describes a single sample that opens one page by its address and walks down it from heading to
 * heading. On the way it opens a gallery by tapping below a caption and leaves it with "Done",
 * which has to happen before the scrolling goes on.
 */
#include "host/screens/Visit.h"

namespace host {

using namespace ui;

// Images with captions, and in-app purchases.
std::vector<SampleScreen> framedScreens() {
    SampleScreen screen = visit("framed", {.address = "page/media"},
                                {scrolledToText("pictures", "A Walk in Four Pictures"),
                                 {"gallery", tappingFurtherDown("Nobody has ever seen the train that belongs to it.")},
                                 {"gallery-left", tapping("Done")},
                                 scrolledToText("from-edge-to-edge", "From Edge to Edge"),
                                 scrolledToText("purchases", "For Your Games"),
                                 scrolledToText("purchases-with-apps", "With Their Apps"),
                                 scrolledToText("spotlight", "In the Spotlight"),
                                 scrolledToText("showcases", "Worth a Closer Look"),
                                 scrolledTo("end", 1)});
    // Set on the finished sample, since the visit is built without any text sizes of its own here.
    screen.textSizes = {ContentSizeCategory::extraExtraExtraLarge};
    return {screen};
}

}  // namespace host
