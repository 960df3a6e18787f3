#pragma once

#include "platform/base/Object.h"

namespace ui {

class ViewController;

enum class InterfaceOrientations : unsigned { portrait = 2, all = 30 };

// The page that decides about status bar and orientation: the uppermost full-screen page in the windows of the normal
// level.
class FrontPage {
public:
    static void didChange();      // call when another page may be in front, or when the screen has been rotated
    static void showStatusBar();  // updates the status bar's style and visibility

private:
    static Ref<ViewController> find();  // null before there is a visible page
    static void rotateWindows();
};

}  // namespace ui
