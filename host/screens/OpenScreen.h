#pragma once

#include "host/screens/SampleScreen.h"
#include "platform/graphics/Bitmap.h"

namespace host {

// How the device is when somebody looks at a screen.
struct Setting {
    ui::Size size = SampleScreen::phone;
    ui::ContentSizeCategory textSize = ui::ContentSizeCategory::large;
    ui::LayoutDirection direction = ui::LayoutDirection::leftToRight;

    bool isWindow() const { return size == SampleScreen::smallWindow || size == SampleScreen::largeWindow; }
    bool isTablet() const;     // windows are, whatever their size
    std::string name() const;  // "phone-large-text"
    void apply() const;        // to the device, at once
};

// A sample screen in a window and on a clock of its own.
class OpenScreen {
public:
    OpenScreen(const SampleScreen& screen, const Setting& setting);
    ~OpenScreen();  // once what goes by itself has gone
    OpenScreen(const OpenScreen&) = delete;
    OpenScreen& operator=(const OpenScreen&) = delete;

    ui::Window& window() const { return *window_; }

private:
    void end();

    const SampleScreen& screen_;
    ui::Ref<ui::Window> window_;
};

ui::Ref<ui::Bitmap> pictureOfScreen(double scale);  // with all its windows

}  // namespace host
