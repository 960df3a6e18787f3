#pragma once

namespace ui {

// A page that asks the user for something: a dialog or a form. Nobody closes it for another page while it holds what
// has been typed but not sent.
class InputPage {
public:
    virtual ~InputPage() = default;

    virtual bool holdsUnsentInput() const = 0;
};

}  // namespace ui
