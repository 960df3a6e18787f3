#pragma once

#include "host/screens/SampleScreen.h"
#include "platform/graphics/Bitmap.h"

namespace host {

// The device that a sample screen is shown on.
struct Setting {
    ui::Size size = SampleScreen::phone;
    ui::ContentSizeCategory textSize = ui::ContentSizeCategory::large;
    ui::LayoutDirection direction = ui::LayoutDirection::leftToRight;

    bool isWindow() const { return size == SampleScreen::smallWindow || size == SampleScreen::largeWindow; }
    bool isTablet() const;     // also true for windows on a desktop
    std::string name() const;  // "phone-large-text"
    void apply() const;        // changes ui::Screen and ui::Device
};

// Opens a sample screen in a new window, with a ManualClock.
class OpenScreen {
public:
    OpenScreen(const SampleScreen& screen, const Setting& setting);
    ~OpenScreen();  // first waits until toasts and animations have ended
    OpenScreen(const OpenScreen&) = delete;
    OpenScreen& operator=(const OpenScreen&) = delete;

    ui::Window& window() const { return *window_; }

private:
    void end();

    const SampleScreen& screen_;
    ui::Ref<ui::Window> window_;
};

ui::Ref<ui::Bitmap> pictureOfScreen(double scale);  // draws all windows

}  // namespace host
