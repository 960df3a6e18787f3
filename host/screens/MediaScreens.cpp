#include <stdexcept>

#include "host/screens/Visit.h"
#include "quellan/product/ScreenshotRow.h"

namespace host {

using namespace ui;
using quellan::ScreenshotCollectionViewCell;
using quellan::ScreenshotRow;

namespace {

// Those in sight, from top to bottom.
template <class Kind>
void collect(const View& view, std::vector<Kind*>& found) {
    if (auto* wanted = dynamic_cast<Kind*>(const_cast<View*>(&view))) found.push_back(wanted);
    for (const auto& subview : view.subviews()) collect(*subview, found);
}

ScreenshotRow& row(Window& window, size_t number) {
    std::vector<ScreenshotRow*> rows;
    collect(window, rows);
    if (number >= rows.size()) throw std::runtime_error("There is no such row of screenshots");
    return *rows[number];
}

// By a finger that lets go between two screenshots.
void dragFirstRow(Window& window) {
    CollectionView& list = row(window, 0).collectionView();
    dragOn(window, convertPoint(list.bounds().center(), &list, nullptr), 120);
}

SampleScreen::Act firstRowAt(double part) {
    return [part](Window& window) {
        CollectionView& list = row(window, 0).collectionView();
        list.setContentOffset({part * list.offsetRange().maxX(), 0});
    };
}

SampleScreen::Act tappingScreenshotOf(size_t rowNumber) {
    return [rowNumber](Window& window) {
        std::vector<ScreenshotCollectionViewCell*> screenshots;
        collect(row(window, rowNumber), screenshots);
        constexpr double bars = 90;
        Rect seen = convertRect(screenshots.at(0)->bounds(), screenshots[0], nullptr)
                        .intersection(window.bounds().inset(0, bars));
        Window::touchUp(Window::touchDown(seen.center()), seen.center());
    };
}

void tapMiddle(Window& window) {
    Point middle = window.bounds().center();
    Window::touchUp(Window::touchDown(middle), middle);
}

void page(Window& window) { dragOn(window, window.bounds().center()); }

}  // namespace

// Pictures of apps, in rows and on the whole screen.
std::vector<SampleScreen> mediaScreens() {
    return {
        inAllWays(visit("screenshots", {.address = "page/media"},
                        {{"moving", dragFirstRow, 0.05},
                         {"at-rest", [](Window&) {}},
                         {"last", firstRowAt(1)},
                         scrolledToText("sideways", "Wide"),
                         scrolledToText("mixed", "Mixed"),
                         scrolledToText("of-a-watch", "Of a Watch"),
                         scrolledToText("of-no-known-device", "Of No Known Device")})),
        inAllWays(visit("app-platforms", {.address = "app/keeper-of-small-lights"},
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
