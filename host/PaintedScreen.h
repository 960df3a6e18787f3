#pragma once

#include "host/screens/SampleScreen.h"
#include "platform/layers/ScreenPicture.h"

namespace host {

// A screen that nobody looks at. Every frame is painted, as on a display, but into a picture, and the next one is due
// as soon as it is done.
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
