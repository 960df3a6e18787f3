#pragma once

#include "kit/base/Object.h"

namespace velmora {

// Loads the content of a page and calls the page, which is the presenter's view, to show it. The page owns the
// presenter, calls setView() at the end of its own constructor, and calls viewDidLoad() as soon as it can show content.
class BasePresenter {
public:
    virtual ~BasePresenter() = default;

    virtual void viewDidLoad() = 0;
    virtual void reload(bool isRefresh) = 0;  // called after an error, or to get newer content

    virtual bool hasContent() const { return true; }  // whether there is content to show, initial or loaded
};

}  // namespace velmora
