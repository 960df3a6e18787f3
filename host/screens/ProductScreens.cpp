#include "host/screens/Visit.h"

namespace host {

using namespace ui;

// What is said of products, on their pages and elsewhere.
std::vector<SampleScreen> productScreens() {
    return {
        inAllWays(visit("texts", {.address = "page/samples"},
                        {scrolledToText("paragraphs", "paragraph"),
                         {"paragraph-open", tapping("more")},
                         scrolledToText("titled", "titledParagraph"),
                         {"titled-open", tapping("more")},
                         scrolledToText("description", "productDescription"),
                         {"description-open", tapping("more")},
                         scrolledToText("annotations", "annotation"),
                         {"annotation-open", tapping("In-App Purchases")},
                         scrolledToText("capabilities", "productCapability"),
                         scrolledToText("links", "link")})),
    };
}

}  // namespace host
