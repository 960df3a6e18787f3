/*
 * Switches the main queue to a manual clock and the screen to the given scale and size, then
 * undoes this on destruction.
 */
#include "host/PaintedScreen.h"

#include "host/screens/OpenScreen.h"
#include "host/services/Catalogue.h"
#include "platform/base/MainQueue.h"
#include "platform/graphics/Screen.h"
#include "platform/views/Display.h"

namespace host {

using namespace ui;

// The old scale must be read here, before the body replaces it.
PaintedScreen::PaintedScreen(Size size, double scale)
    : scaleBefore_(Screen::main().scale()),
      drawing_(MainQueue::addStep(MainQueue::Step::drawing, [this] { drawWindows(picture_); })) {
    MainQueue::setClock(ui::make<ManualClock>());
    Catalogue::shared()->simulateMedia();
    Screen::main().setScale(scale);
    Setting{size}.apply();
}

PaintedScreen::~PaintedScreen() {
    Screen::main().setScale(scaleBefore_);
    // Applies the default phone size, whatever was set before.
    Setting{SampleScreen::phone}.apply();
    MainQueue::setClock(ui::make<SystemClock>());
}

}  // namespace host
