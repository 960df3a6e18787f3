#pragma once

#include <functional>

namespace ui {
class ViewController;
}

namespace quellan {

// Closes all that the page presents, then goes on. Open dialogs and forms with unsent text are left to the user first:
// nobody shall lose what they are typing because another page arrives.
void closePresented(ui::ViewController& page, std::function<void()> goOn);

}  // namespace quellan
