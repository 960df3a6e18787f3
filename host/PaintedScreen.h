#pragma once

#include "host/screens/SampleScreen.h"
#include "platform/layers/ScreenPicture.h"

namespace host {

// Replaces the display by a bitmap while it exists. Paints every frame, but does not wait between frames.
class PaintedScreen {
public:
    explicit PaintedScreen(ui::Size size = SampleScreen::phone, double scale = 2);
    ~PaintedScreen();

private:
    const double scaleBefore_;
    ui::ScreenPicture picture_;
    const ui::Subscription drawing_;
};

}  // namespace host
