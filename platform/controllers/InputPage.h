#pragma once

namespace ui {

// Implemented by dialogs and forms. The app does not dismiss such a page in favor of another one while
// hasUnsentInput() is true.
class InputPage {
public:
    virtual ~InputPage() = default;

    virtual bool hasUnsentInput() const = 0;
};

}  // namespace ui
