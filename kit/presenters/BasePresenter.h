#pragma once

#include "kit/base/Object.h"

namespace velmora {

// Brings the content of a page and tells the page, its view, when to show it. The page owns its presenter, sets itself
// as the presenter's view at the end of its constructor, and calls viewDidLoad once it can show something.
class BasePresenter {
public:
    virtual ~BasePresenter() = default;

    virtual void viewDidLoad() = 0;
    virtual void reload(bool isRefresh) = 0;  // after an error, or because the user wants the newest

    virtual bool hasContent() const { return true; }      // loaded, or there from the start
    virtual bool isRestLoading() const { return false; }  // the content is but a part so far
};

}  // namespace velmora
