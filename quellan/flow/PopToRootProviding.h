#pragma once

#include "quellan/Kit.h"

namespace ui {
class ViewController;
}

namespace quellan {

// A page that knows its own way back to its first page.
class PopToRootProviding {
public:
    virtual ~PopToRootProviding() = default;

    virtual void popToRoot(bool animated) = 0;
};

// Such a page, or a stack of pages. Others have no way to go.
void popToRoot(ui::ViewController& page, bool animated);

}  // namespace quellan
