/*
 * Sets up the simulated device for one sample screen, opens the screen in a window of its own, and
 * takes all of it down again. A Setting changes global state (screen, device, text size), which
 * the window and its controllers then find in place, so it is applied before they are made.
 * Pictures are drawn from that same global screen, not from a particular OpenScreen.
 */
#include "host/screens/OpenScreen.h"

#include "host/services/Catalogue.h"
#include "kit/base/NetworkObserver.h"
#include "platform/base/MainQueue.h"
#include "platform/base/UserDefaults.h"
#include "platform/graphics/Canvas.h"
#include "platform/graphics/Screen.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/views/Device.h"
#include "quellan/debug/DebugNotificationCenter.h"

namespace host {

using namespace ui;

// Compares the shorter side, so that rotation does not matter: 1024 x 768 gives 768 > 375. A
// phone's 375 is not greater than itself, and the small window's 500 is.
bool Setting::isTablet() const { return std::min(size.width, size.height) > SampleScreen::phone.width; }

std::string Setting::name() const {
    std::string name = !isTablet() ? "phone" : size.width > size.height ? "tablet-wide" : "tablet";
    // Windows also count as tablets, so the name chosen above is replaced for them.
    if (isWindow()) name = size == SampleScreen::smallWindow ? "small-window" : "large-window";
    // Relies on the categories being ordered by size; `large` is the default and adds nothing. A
    // wide tablet with larger text becomes "tablet-wide-large-text".
    if (textSize < ContentSizeCategory::large) name += "-small-text";
    if (textSize > ContentSizeCategory::large) name += "-large-text";
    if (direction == LayoutDirection::rightToLeft) name += "-right-to-left";
    return name;
}

void Setting::apply() const {
    Screen::main().setBounds({{}, size});
    Device::current().setIdiom(isTablet() ? InterfaceIdiom::tablet : InterfaceIdiom::phone);
    Device::current().setLayoutDirection(direction);
    ContentSizePreference::shared().setCategory(textSize);
}

// Keeps a reference to the screen, which must outlive this object because end() still calls its
// close().
OpenScreen::OpenScreen(const SampleScreen& screen, const Setting& setting) : screen_(screen) {
    MainQueue::setClock(ui::make<ManualClock>());
    Catalogue::shared()->simulateMedia();
    setting.apply();
    UserDefaults::setStandard(ui::make<UserDefaults>());
    velmora::NetworkObserver::report(true, false, true);  // an earlier screen may have been offline
    window_ = ui::make<Window>();
    window_->setHidden(false);
    window_->makeKey();
    try {
        screen.open(*window_);
    } catch (...) {
        // The destructor does not run when a constructor throws, so the cleanup has to happen
        // here.
        end();
        throw;
    }
}

OpenScreen::~OpenScreen() { end(); }

void OpenScreen::end() {
    quellan::DebugNotificationCenter::shared().popAllCards();
    // Time passes while the window still exists, so that animations can end normally.
    MainQueue::runFor(SampleScreen::timeToSettle);
    if (window_) window_->setRootViewController(nullptr);  // cancels loading
    window_ = nullptr;
    // Comes after the window is gone, so that views no longer use what close() destroys. Calling
    // an empty function would throw, here possibly from the destructor.
    if (screen_.close) screen_.close();
    MainQueue::clear();
}

Ref<Bitmap> pictureOfScreen(double scale) {
    Size size = Screen::main().bounds().size();
    // Sizes are in pixels: a phone at scale 2 gives 750 x 1334. Fractions are cut off.
    auto picture = ui::make<Bitmap>(int(size.width * scale), int(size.height * scale), Bitmap::Format::opaque);
    Canvas canvas(picture, scale);
    Window::drawAll(canvas);
    return picture;
}

}  // namespace host
