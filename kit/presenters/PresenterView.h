#pragma once

#include "kit/base/Object.h"
#include "platform/base/Error.h"

namespace velmora {

struct Action;

// Protocols of pages, called by their presenters on the main thread. A page implements the ones that it supports.

class PresenterView {
public:
    virtual ~PresenterView() = default;

    virtual void showLoading() = 0;
    virtual void hideLoading() = 0;  // called once for each showLoading(), before content or error is shown
    virtual void showUpdateError(const Ref<ui::Error>& error) = 0;
};

class ActionPresenterView : public virtual PresenterView {
public:
    // The sender can contain data for the page that the action opens, such as the tapped item, or anchor a popover.
    virtual void perform(Ref<Action> action, Sender sender) = 0;
};

class ReloadablePresenterView : public virtual PresenterView {
public:
    virtual void reloadData() = 0;
};

class RefreshablePresenterView {
public:
    virtual ~RefreshablePresenterView() = default;

    virtual void hideRefreshingIndicator() {}  // the indicator of pull-to-refresh
};

class PaginatedPresenterView : public virtual PresenterView {
public:
    virtual void showNextPageLoading() {}
    virtual void hideNextPageLoading() {}
    virtual void showNextPageError(const Ref<ui::Error>& error) {}
};

}  // namespace velmora
