/*
 * Lists image sequences for product pages and for the rows on the samples page that describe
 * products. Most steps scroll to a text and then act on what is there, so their order matters: a
 * tap on "more" opens whichever text the step before brought into view. Where progress is shown,
 * the seconds of a step decide which stage the image catches.
 */
#include "host/screens/Visit.h"
#include "platform/controllers/ViewController.h"
#include "platform/lists/ScrollView.h"

namespace host {

using namespace ui;

namespace {

// Scrolls by this distance, also beyond the page's start or end.
SampleScreen::Act pulledBy(double way) {
    return [way](Window& window) {
        ScrollView* page = window.rootViewController()->contentScrollView();
        // Counts from the current offset, so the result depends on the step before: -450 goes back
        // up from "end-of-quotes", and 120 after the end of the page leaves a gap below it. The
        // offset is not limited to the page's range.
        page->setContentOffset({0, page->contentOffset().y + way});
    };
}

}  // namespace

// Pages of apps and in-app purchases, and rows that describe products.
std::vector<SampleScreen> productScreens() {
    // Built ahead of the list because its sizes have to be changed. It is left out of
    // inAllVariants().
    SampleScreen description = visit("description", {.address = "page/samples"},
                                     {scrolledToText("cut", "productDescription"), {"open", tapping("more")}});
    // Without a truncated text there is no "more" to tap, and tapping() throws if it finds none.
    // The other four sizes remain.
    std::erase(description.sizes, SampleScreen::largeWindow);  // where the text is not truncated
    // In "purchase", the images come 1.5 and 5.5 seconds after the tap on "Get", since the second
    // step adds its 4 seconds to the first. "app-loading" delays its answers by 1.5 seconds.
    return {
        inAllVariants(visit("lockups", {.address = "page/samples"},
                            {scrolledToText("small", "smallLockup"),
                             scrolledToText("medium", "mediumLockup"),
                             scrolledToText("large", "largeLockup"),
                             scrolledToText("quotes", "quote"),
                             scrolledToText("end-of-quotes", "framedArtwork"),
                             {"long-quote", pulledBy(-450)},
                             scrolledToText("bricks", "brick")})),
        inAllVariants(visit("texts", {.address = "page/samples"},
                            {scrolledToText("paragraphs", "paragraph"),
                             {"paragraph-open", tapping("more")},
                             scrolledToText("titled", "titledParagraph"),
                             {"titled-open", tapping("Version 2.9")},
                             scrolledToText("annotations", "annotation"),
                             {"annotation-open", tapping("In-App Purchases")},
                             scrolledToText("capabilities", "productCapability"),
                             scrolledToText("links", "link")})),
        description,
        inAllVariants(
            visit("app", {.address = "app/snail-regatta"},
                  {scrolledToText("header-away", "What’s New"), scrolledTo("end", 1), {"beyond-end", pulledBy(120)}})),
        inAllVariants(
            visit("app-with-picture", {.address = "app/keeper-of-small-lights"}, {{"share", tapping("Actions")}})),
        visit("app-plain", {.address = "app/marble-municipality"}, {{"pulled-down", pulledBy(-120)}}),
        visit("app-loading", {.address = "app/tidepool-tactics", .delay = 1.5}),
        inAllVariants(visit("purchase", {.address = "purchase/tidepool-tactics/crab"},
                            {{"installing", tapping("Get"), 1.5}, {"done", wait, 4}})),
        visit("purchase-of-paid-app", {.address = "purchase/grumpy-vegetables/cellar"}),
        visit("purchase-installed", {.address = "purchase/snail-regatta/turbo"}),
    };
}

}  // namespace host
