/*
 * Lists the pages of parts as sample screens, which share their scrolling steps and text sizes. A
 * page is built only when its screen is opened, and anew each time.
 */
#include "host/screens/SampleScreen.h"
#include "host/screens/parts/Parts.h"
#include "platform/controllers/ViewController.h"

namespace host {

using namespace ui;

namespace {

void show(Window& window, Ref<ViewController> page) { window.setRootViewController(std::move(page)); }

// A plain view needs a controller to become the root of a window; pages that are controllers
// already take the overload above.
void show(Window& window, Ref<View> view) {
    auto page = make<ViewController>();
    page->setView(std::move(view));
    show(window, page);
}

// The kind of page is deduced from the function's return type, and that picks the overload of show
// at compile time.
template <class Part>
SampleScreen screen(std::string name, Ref<Part> (*part)(), bool readsBothWays = false) {
    return {.name = std::move(name),
            .open = [part](Window& window) { show(window, part()); },
            .steps = {scrolledTo("middle", 0.5), scrolledTo("end", 1)},
            .textSizes = {ContentSizeCategory::extraSmall, ContentSizeCategory::extraExtraExtraLarge},
            .readsBothWays = readsBothWays};
}

}  // namespace

std::vector<SampleScreen> partsScreens() {
    return {
        screen("text", textPage, true), screen("controls", controlsPage, true),
        screen("layers", layersPage),   screen("icons", iconsPage),
        screen("views", viewsPage),     screen("cells", cellsPage, true),
        screen("headers", headersPage), screen("offers", offersPage, true),
        screen("lockups", lockupsPage), screen("platforms", platformsPage),
    };
}

}  // namespace host
