#pragma once

#include <functional>
#include <vector>

namespace ui {

// A page that asks the user for something: a dialog or a form. Nobody closes it for another page while it holds what
// has been typed but not sent.
class InputPage {
public:
    virtual ~InputPage() = default;

    virtual bool holdsUnsentInput() const = 0;

    // Runs once the page has gone, after the handler of the button that closed it. So others can wait for it.
    void whenGone(std::function<void()> handler) { waiting_.push_back(std::move(handler)); }

private:
    friend class ViewController;

    void tellWaiting();

    std::vector<std::function<void()>> waiting_;
};

}  // namespace ui
