#pragma once

#include "host/screens/parts/Examples.h"

namespace ui {
class ViewController;
}

namespace host {

// What no page of the app shows yet. Each of these goes when one does.
ui::Ref<Page> textPage();
ui::Ref<Page> controlsPage();
ui::Ref<Page> layersPage();
ui::Ref<Page> iconsPage();
ui::Ref<Page> viewsPage();
ui::Ref<ui::ScrollView> cellsPage();
ui::Ref<ui::ViewController> headersPage();
ui::Ref<Page> offersPage();
ui::Ref<Page> lockupsPage();
ui::Ref<Page> platformsPage();

}  // namespace host
