#pragma once

#include "platform/base/Object.h"

namespace ui {

class ViewController;

enum class InterfaceOrientations : unsigned { portrait = 2, all = 30 };

// Applies the status bar style and orientation of the front page, which is the uppermost full-screen page in the
// windows of the normal level.
class FrontPage {
public:
    static void didChange();      // call after page changes and after the screen's rotation
    static void showStatusBar();  // updates the status bar's style and visibility

private:
    static Ref<ViewController> find();  // null without a visible page
    static void rotateWindows();
};

}  // namespace ui
