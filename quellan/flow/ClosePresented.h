#pragma once

#include <functional>

namespace ui {
class ViewController;
}

namespace quellan {

// Dismisses everything that the page presents, then calls `completion`. If this includes a dialog or form with unsent
// input, first waits until the user has closed it, so that the input isn't lost.
void dismissPresented(ui::ViewController& page, std::function<void()> completion);

}  // namespace quellan
