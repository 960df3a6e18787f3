#pragma once

#include "platform/base/Observable.h"
#include "platform/layers/ScreenPicture.h"

namespace host {

// A phone's screen that nobody looks at. Every frame is painted, as on a display, but into a picture, and the next one
// is due as soon as it is done.
class PaintedScreen {
public:
    PaintedScreen();
    ~PaintedScreen();

private:
    ui::ScreenPicture picture_;
    const ui::Subscription drawing_;
};

}  // namespace host
