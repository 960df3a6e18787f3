#pragma once

#include <optional>
#include <set>
#include <string>

#include "kit/presenters/BasePresenter.h"
#include "kit/presenters/Load.h"
#include "kit/presenters/PaginatedPresenter.h"
#include "kit/presenters/PresenterView.h"
#include "kit/providers/LibraryDataProviderProtocol.h"
#include "platform/base/Observable.h"

namespace velmora {

// The base of all presenters that load the content of a page. Subclasses implement load() and, if necessary,
// showContent(). LoadingCycle calls the page, its view, in this order:
//
//     showLoading() … hideLoading(), hideRefreshingIndicator(), then the content or showUpdateError(error)
//
// Each showLoading() is followed by one hideLoading(). Only the result of the newest load is used. If a load fails
// while there is content, the error is only logged, unless the content is known to be wrong. Pages are not called
// before their viewDidLoad().
class LoadingCycle : public ui::Object, public virtual BasePresenter, public virtual PaginatedPresenter {
public:
    void viewDidLoad() override;
    void reload(bool isRefresh) override;
    // Reloads. Calls showLoading() only to replace an error. For pull-to-refresh and automatic reloads.
    void refresh();
    bool hasContent() const override { return hasContent_; }
    bool isContentComplete() const { return isContentComplete_; }  // false while only a part of the content is known

    bool isLoading() const override { return newestLoad_ != deliveredLoad_; }
    bool hasNextPage() const override { return pages_.next.has_value(); }
    void loadNextPage() override;  // no-op for a few seconds after a failure

    // Postpones reloads after library changes until all returned subscriptions have ended. Used while the user edits
    // the list, while a row is swiped open, and while the list is hidden.
    [[nodiscard]] ui::Subscription holdReloads();

protected:
    virtual Load load() = 0;
    virtual void prepareToShow() {}  // announces the types of content before the page lays them out
    virtual void showContent();      // by default, calls prepareToShow() and the page's reloadData()

    // Whether the content belongs to the latest request. If not, for example because the user has just selected another
    // category, the page shows the error of a failed load instead of the old content.
    virtual bool isContentCurrent() const { return hasContent_; }

    // Whether the content is a single item of the user's library, such as a podcast. If it is not found any more, it
    // was deleted, and the page shows the error instead of the old content.
    virtual bool notFoundMeansDeleted() const { return false; }

    // Makes the page perform the action. No-op if the action is null or the page is no ActionPresenterView.
    void perform(const Ref<Action>& action, const Sender& sender) const;

    // Each subclass has a public setView() for its own type of view, which calls this function.
    void setView(Weak<PresenterView> view);

    // The page, if it implements View. Null before viewDidLoad() and after the page was destroyed.
    template <class View>
    Ref<View> viewAs() const {
        return isViewReady_ ? ui::as<View>(view_.lock()) : nullptr;
    }

    // Call when content is set without a load, such as content that is known before viewDidLoad(). With `part`,
    // viewDidLoad() then loads all of it. Also resets the next page, so call setNextPage() afterwards.
    enum class InitialContent { none, part, everything };
    void setInitialContent(InitialContent content);

    // Cancels the running load and hides its loading indicators, for example when the search field is cleared.
    void cancelLoad();

    // Next pages. When storing a page, call setNextPage() with the next page's address, and with the stored page's own
    // address as `takenFrom`. An address that was already loaded is ignored, or the list would never end.
    virtual Load loadPage(const std::string& address);
    virtual void showNextPage() { showContent(); }
    virtual void didEndWithoutNextPage() {}  // called if the next page failed to load or was cancelled
    void setNextPage(const std::optional<std::string>& address, const std::optional<std::string>& takenFrom = {});

    // The user's library. Reloads the content after each of the given changes, unless holdReloads() postpones this.
    void followLibrary(const Ref<LibraryDataProviderProtocol>& library, std::set<LibraryChange> changes);
    virtual void libraryDidChange() { refreshWhenAllowed(); }  // not called for changes made by applyEdit()
    void refreshWhenAllowed();                                 // calls refresh() as soon as no holdReloads() is active

    // Calls `change`, which applies an edit of the list to the library. If this fails, the list is reloaded.
    void applyEdit(const std::function<Promise<Done>()>& change);

private:
    struct Pages {
        std::optional<std::string> next;
        std::set<std::string> known;  // the addresses of all pages so far
        double retryTime = 0;
    };

    void start(const Load& load, void (LoadingCycle::*deliver)(const Load::Apply&));
    void forgetLoad() { deliveredLoad_ = ++newestLoad_; }  // ignores the result of a running load
    void deliverContent(const Load::Apply& apply);
    void deliverNextPage(const Load::Apply& apply);
    void hideLoading();
    void dropNextPage();
    void didApplyEdit();

    Weak<PresenterView> view_;
    bool isViewReady_ = false;
    bool isLoadingShown_ = false;
    bool isErrorShown_ = false;

    bool hasContent_ = false;
    bool isContentComplete_ = false;
    bool isContentWrong_ = false;             // the item was deleted, or the library refused an edit
    int newestLoad_ = 0, deliveredLoad_ = 0;  // loads are numbered in the order of their start

    Pages pages_;
    bool isNextPageLoading_ = false;

    int changesUnderWay_ = 0;  // applyEdit() calls that have not finished
    int noticesExpected_ = 0;  // library notifications to ignore, since applyEdit() causes them
    bool isLoadDue_ = false;   // refresh() follows when all applyEdit() calls have finished
    int reloadHolds_ = 0;      // the number of active holdReloads() subscriptions
    bool isOutdated_ = false;  // a reload was postponed by holdReloads()
};

}  // namespace velmora
