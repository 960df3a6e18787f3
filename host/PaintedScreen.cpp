#include "host/PaintedScreen.h"

#include "host/screens/OpenScreen.h"
#include "host/services/Catalogue.h"
#include "platform/base/MainQueue.h"
#include "platform/views/Display.h"

namespace host {

using namespace ui;

PaintedScreen::PaintedScreen()
    : drawing_(MainQueue::addStep(MainQueue::Step::drawing, [this] { paintWindows(picture_); })) {
    MainQueue::setClock(ui::make<ManualClock>());
    Catalogue::shared()->simulateMedia();
    Setting().apply();
}

PaintedScreen::~PaintedScreen() { MainQueue::setClock(ui::make<SystemClock>()); }

}  // namespace host
