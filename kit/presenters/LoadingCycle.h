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

// The base of every presenter that loads what its page shows. The presenter says what to ask for and how to show what
// came; the cycle drives the page through it:
//
//     showLoading() … hideLoading(), hideRefreshingIndicator(), then the content or showUpdateError(error)
//
// Each showLoading gets one hideLoading. Only the newest load answers. What fails while there is content is only
// logged, unless that content is known to be wrong. Nothing is said to a page before its viewDidLoad, nor to one that
// has gone.
class LoadingCycle : public ui::Object, public virtual BasePresenter, public virtual PaginatedPresenter {
public:
    void viewDidLoad() override;
    void reload(bool isRefresh) override;
    void refresh();  // after a pull, which has an indicator of its own; also when nobody has asked for it
    bool hasContent() const override { return hasContent_; }
    bool isContentComplete() const { return isContentComplete_; }  // not only the part that was known from the start

    bool isLoading() const override { return newestLoad_ != deliveredLoad_; }
    bool hasNextPage() const override { return pages_.next.has_value(); }
    void loadNextPage() override;  // does nothing for a few seconds after one has failed

    // Postpones the reloads that follow library changes until all subscriptions have ended: while the user edits the
    // list, while a row is swiped open, while the list is hidden.
    [[nodiscard]] ui::Subscription holdReloads();

protected:
    virtual Load load() = 0;
    virtual void prepareToShow() {}  // tells the page what kinds of content there are, before its first layout
    virtual void showContent();      // all the calls that show it: unless it takes more, prepareToShow and reloadData

    // Whether the content is what was last asked for. If not, a failure is shown though there is content.
    virtual bool isContentAsAsked() const { return hasContent_; }

    // Whether the content is a single thing of the user's library. If that is not found it has been deleted, perhaps on
    // the page beside, and is not to be seen any longer.
    virtual bool notFoundMeansDeleted() const { return false; }

    // Lets the page perform the action. No-op without an action, or without a page that performs any.
    void perform(const Ref<Action>& action, const Sender& sender) const;

    // Each presenter offers a setView for its own kind of page, which calls this one.
    void setView(Weak<PresenterView> view);

    // The page as one that can do a certain thing. None if it cannot, has gone, or is not ready to hear anything.
    template <class View>
    Ref<View> viewAs() const {
        return isViewReady_ ? ui::as<View>(view_.lock()) : nullptr;
    }

    // Content that is known before viewDidLoad is shown from the start. If it is but a part, all of it is then loaded.
    // The next pages of former content are forgotten, so setNextPage comes after it.
    enum class InitialContent { none, part, everything };
    void setInitialContent(InitialContent content);

    // Nobody wants to know any more what is being loaded: the search field is empty. What is shown of it ends.
    void cancelLoad();

    // Next pages. Whatever takes a page says where the next one is; an address that was loaded before ends it.
    virtual Load loadPage(const std::string& address);
    virtual void showNextPage() { showContent(); }
    virtual void didEndWithoutNextPage() {}  // it failed, or is no longer wanted
    void setNextPage(const std::optional<std::string>& address, const std::optional<std::string>& takenFrom = {});

    // The user's library. Reloads the content after each of the given changes, unless holdReloads() postpones it.
    void followLibrary(const Ref<LibraryDataProviderProtocol>& library, std::set<LibraryChange> changes);
    virtual void libraryDidChange() { refreshWhenAllowed(); }  // not by what is carried out here
    void refreshWhenAllowed();                                 // at once, unless holdReloads() postpones it

    // Has the library carry out what the user did to the list, which shows it already. If it refuses, the list is wrong
    // until it has been loaded again.
    void carryOut(const std::function<Promise<Done>()>& change);

private:
    struct Pages {
        std::optional<std::string> next;
        std::set<std::string> known;  // the addresses of all pages so far
        double retryTime = 0;
    };

    void start(const Load& load, void (LoadingCycle::*deliver)(const Load::Taking&));
    void forgetLoad() { deliveredLoad_ = ++newestLoad_; }  // the one under way, if any: it has no answer any more
    void deliverContent(const Load::Taking& take);
    void deliverNextPage(const Load::Taking& take);
    void hideLoading();
    void dropNextPage();
    void didCarryOut();

    Weak<PresenterView> view_;
    bool isViewReady_ = false;
    bool isLoadingShown_ = false;
    bool isErrorShown_ = false;

    bool hasContent_ = false;
    bool isContentComplete_ = false;
    bool isContentWrong_ = false;             // it was deleted, or shows a change that the library has refused
    int newestLoad_ = 0, deliveredLoad_ = 0;  // loads are numbered as they start

    Pages pages_;
    bool isNextPageLoading_ = false;

    int changesUnderWay_ = 0;  // that the user has made to the library
    int noticesExpected_ = 0;  // of these changes
    bool isLoadDue_ = false;   // once they are carried out
    int reloadHolds_ = 0;      // subscriptions of holdReloads()
    bool isOutdated_ = false;  // a reload was postponed by holdReloads()
};

}  // namespace velmora
