#pragma once

#include "quellan/Kit.h"

namespace ui {
class ViewController;
}

namespace quellan {

// A container with its own way to go back to its first page.
class PopToRootProviding {
public:
    virtual ~PopToRootProviding() = default;

    virtual void popToRoot(bool animated) = 0;
};

// Goes back to the first page of a PopToRootProviding or a NavigationController. No-op for other pages.
void popToRoot(ui::ViewController& page, bool animated);

}  // namespace quellan
