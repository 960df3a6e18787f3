#pragma once

#include "kit/base/Object.h"
#include "platform/base/Error.h"

namespace velmora {

struct Action;

// What pages do for their presenters. A page adopts what it can show; all calls come on the main thread.

class PresenterView {
public:
    virtual ~PresenterView() = default;

    virtual void showLoading() = 0;
    virtual void hideLoading() = 0;  // once for each showLoading, before content or error
    virtual void showUpdateError(const Ref<ui::Error>& error) = 0;
};

class ActionPresenterView : public virtual PresenterView {
public:
    // The sender also brings the data that belongs to the action, such as the item it was started from.
    virtual void perform(Ref<Action> action, Sender sender) = 0;
};

class ReloadablePresenterView : public virtual PresenterView {
public:
    virtual void reloadData() = 0;
};

class RefreshablePresenterView {
public:
    virtual ~RefreshablePresenterView() = default;

    virtual void hideRefreshingIndicator() {}  // the one that a pull shows
};

class PaginatedPresenterView : public virtual PresenterView {
public:
    virtual void showNextPageLoading() {}
    virtual void hideNextPageLoading() {}
    virtual void showNextPageError(const Ref<ui::Error>& error) {}
};

}  // namespace velmora
