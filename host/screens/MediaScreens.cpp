/*
 * Lists image sequences for rows of screenshots and for the full-screen gallery. Each entry opens
 * a page and may add steps, which run one after another in the same window. The helpers look up
 * their views when a step runs, because no view exists yet while the list is built. A step starts
 * from the state that the previous one left, so "next" needs the gallery that "upright" opened,
 * and "closed" needs it still open.
 */
#include "host/screens/Visit.h"
#include "quellan/product/ScreenshotRow.h"

namespace host {

using namespace ui;
using quellan::ScreenshotCollectionViewCell;
using quellan::ScreenshotRow;

namespace {

// Rows count from 0 in the order of the view tree. at() throws if the window has too few of them.
ScreenshotRow& row(Window& window, size_t number) { return *viewsIn<ScreenshotRow>(window).at(number); }

// Drags the first row, and releases it between two screenshots.
void dragFirstRow(Window& window) {
    CollectionView& list = row(window, 0).collectionView();
    // The finger travels from 60 points on one side of the list's center to 60 on the other. The
    // "moving" image follows 0.05 seconds after the release, before the row has come to rest.
    dragForward(window, convertPoint(list.bounds().center(), &list, nullptr), 120);
}

SampleScreen::Act firstRowAt(double part) {
    return [part](Window& window) {
        CollectionView& list = row(window, 0).collectionView();
        // Part 1 is the far end, since maxX() is the largest offset of the row.
        list.setContentOffset({part * list.offsetRange().maxX(), 0});
    };
}

SampleScreen::Act tappingScreenshotOf(size_t rowNumber) {
    return [rowNumber](Window& window) {
        auto* screenshot = viewsIn<ScreenshotCollectionViewCell>(row(window, rowNumber)).at(0);
        constexpr double bars = 90;
        Rect frame = convertRect(screenshot->bounds(), screenshot, nullptr);
        // Aims at the part of the screenshot that is at least 90 points from the window's top and
        // bottom. On a phone, 667 points high, a screenshot from y = 400 to 900 is cut to 400 to
        // 577 and tapped at 488.5.
        tap(frame.intersection(window.bounds().inset(0, bars)).center());
    };
}

void tapMiddle(Window& window) { tap(window.bounds().center()); }

void page(Window& window) { dragForward(window, window.bounds().center()); }

}  // namespace

// Screenshots of apps, in rows and full screen.
std::vector<SampleScreen> mediaScreens() {
    return {
        inAllVariants(visit("screenshots", {.address = "page/media"},
                            {{"moving", dragFirstRow, 0.05},
                             {"at-rest", wait},
                             {"last", firstRowAt(1)},
                             scrolledToText("sideways", "Wide"),
                             scrolledToText("mixed", "Mixed"),
                             scrolledToText("of-a-watch", "Of a Watch"),
                             scrolledToText("of-no-known-device", "Of No Known Device")})),
        inAllVariants(visit("app-platforms", {.address = "app/keeper-of-small-lights"},
                            {scrolledToText("folded", "Tablet, Watch"),
                             {"unfolded", tapping("Tablet, Watch")},
                             scrolledToText("tablet", "Phone"),
                             scrolledToText("watch", "Tablet")})),
        visit("app-for-watches", {.address = "app/tempo-and-tea"}),
        visit("screenshots-gallery", {.address = "app/keeper-of-small-lights"},
              {scrolledToText("folded", "Tablet, Watch"),
               {"upright", tappingScreenshotOf(0)},
               {"next", page},
               {"closed", tapping("Done")},
               {"unfolded", tapping("Tablet, Watch")},
               scrolledToText("tablet", "Phone"),
               {"mixed", tappingScreenshotOf(1)},
               {"mixed-next", page}}),
        visit("gallery", {.address = "gallery/media"}, {{"without-bars", tapMiddle}, {"next", page}}),
    };
}

}  // namespace host
