#pragma once

#include <functional>

namespace ui {
class ViewController;
}

namespace quellan {

// Closes all that the page presents, then goes on. An open dialog is answered first: nobody shall lose what they are
// typing because another page arrives.
void closePresented(ui::ViewController& page, std::function<void()> goOn);

}  // namespace quellan
