/*
 * Stands in for a page until its action is known, then performs the action and takes itself out of
 * the navigation. The presenter calls showLoading() and perform(). In a preview, perform() embeds
 * the page of a flow action as a child; otherwise it waits until this page has appeared and
 * nothing is presented over it, and goes on to performAndRemove(). What remains of the stack after
 * the action decides how the page is removed: the other pages stay, the replaced pages return, or
 * the stack itself is replaced or closed.
 */
#include "quellan/shelves/LoadingPageViewController.h"

#include "kit/actions/FlowAction.h"
#include "kit/base/VLKLog.h"
#include "platform/controllers/InputPage.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controllers/TabBarController.h"
#include "quellan/flow/DefaultDetailsProviding.h"
#include "quellan/flow/DoneItem.h"
#include "quellan/flow/FlowDestination.h"

namespace quellan {

// Closes the transient tab if `page` is its whole content.
static void closeTransientTab(ui::ViewController& page) {
    auto* tabs = page.tabBarController();
    bool isOverTabs = tabs && tabs->selectedIndex() == ui::TabBarController::transientIndex;
    // A page deeper inside the tab, such as one in a navigation stack, is not the selected
    // controller itself, so the tab stays open for it.
    if (isOverTabs && tabs->selectedViewController() == &page) tabs->setTransientViewController(nullptr, true);
}

LoadingPageViewController::LoadingPageViewController(Ref<LoadingPagePresenter> presenter)
    : PresenterPage(presenter, nullptr), presenter_(std::move(presenter)) {
    // The parameter has been moved from by now, after the base class got its copy, so only
    // presenter_ can be used here.
    presenter_->setView(this);
}

void LoadingPageViewController::viewDidLoad() {
    PresenterPage::viewDidLoad();
    view().setBackgroundColor(ui::Color::white());
    presenter_->viewDidLoad();
    // setContentViewController() does not insert content while the view is not loaded, so that is
    // made up for here.
    insertContentView();
}

// Delays the waiting action until the completion handler of a closed page has run, since that may open another page.
void LoadingPageViewController::viewDidAppear(bool animated) {
    PresenterPage::viewDidAppear(animated);
    auto runWaitingAction = [self = Weak<LoadingPageViewController>(this)] {
        auto page = self.lock();
        // Clears onAppear_ before running the action, since perform() may store it there again if
        // the page is covered once more.
        if (auto waiting = page ? std::exchange(page->onAppear_, nullptr) : nullptr) waiting();
    };
    ui::MainQueue::postAfterCompletions(runWaitingAction);
}

void LoadingPageViewController::viewWillLayoutSubviews() {
    PresenterPage::viewWillLayoutSubviews();
    if (contentViewController_) contentViewController_->view().setFrame(view().bounds());
}

void LoadingPageViewController::setContentViewController(Ref<ui::ViewController> content) {
    if (contentViewController_) {
        contentViewController_->view().removeFromSuperview();
        contentViewController_->removeFromParent();
    }
    contentViewController_ = std::move(content);
    if (!contentViewController_) return;
    addChild(contentViewController_);
    if (isViewLoaded()) insertContentView();
}

void LoadingPageViewController::insertContentView() {
    if (!contentViewController_) return;
    contentViewController_->view().setFrame(view().bounds());
    view().insertSubview(contentViewController_->view(), 0);
}

// Instead of a replaced loading page, keeps the pages that it had replaced: if restored, a loading page opens its URL.
void LoadingPageViewController::setReplacedPages(const std::vector<Ref<ui::ViewController>>& pages) {
    for (const auto& page : pages) {
        auto loading = ui::as<LoadingPageViewController>(page);
        // For the pages A and a loading page that had replaced B, this adds A and B. A loading
        // page that had replaced nothing adds nothing.
        auto replaced = loading ? loading->replacedPages_ : std::vector{page};
        replacedPages_.insert(replacedPages_.end(), replaced.begin(), replaced.end());
    }
}

Ref<ui::ViewController> LoadingPageViewController::pageToOpen() {
    // Holds the content while it is detached from this page, so that the caller can show it
    // elsewhere. Null if nothing was embedded.
    auto content = contentViewController_;
    if (auto* preview = dynamic_cast<FlowPreviewingViewController*>(content.get())) preview->flowPreviewingDidPop();
    setContentViewController(nullptr);
    return content;
}

void LoadingPageViewController::showLoading() {
    auto shield = make<LoadingShieldView>();
    shield->setShowsImmediately(true);
    setOverlayView(shield);
}

// Waits while another page covers this one, so that the user is not interrupted there.
void LoadingPageViewController::perform(Ref<Action> action, Sender sender) {
    auto flowAction = ui::as<FlowAction>(action);
    if (startedAsFlowPreview_ && flowAction) return embed(*flowAction, sender);
    if (!isAppeared()) {
        // Just one action can wait: a later one replaces it. Capturing `this` is enough, as
        // viewDidAppear() holds the page while running it.
        onAppear_ = [this, action, sender] { perform(action, sender); };
        return;
    }
    if (auto* over = presentedViewController()) {  // isAppeared() is true below a sheet
        // Goes through perform() again instead of straight to performAndRemove(), since by then
        // the page may have disappeared or be covered by another one.
        return over->whenClosed([self = Weak<LoadingPageViewController>(this), action, sender] {
            if (auto page = self.lock()) page->perform(action, sender);
        });
    }
    performAndRemove(std::move(action), std::move(sender));
}

void LoadingPageViewController::performAndRemove(Ref<Action> action, Sender sender) {
    // Removal may drop the last other reference to this page. The stack is also looked up
    // beforehand, because the action may take the page out of it.
    Ref<ui::ViewController> self = this;
    Ref<ui::NavigationController> stack = navigationController();
    auto runner = nearestActionRunner(*this);
    if (!runner) return;
    // Runs before the removal, so that removeFromStack() sees a page that the action has pushed
    // and does not take the stack for empty.
    runner->perform(std::move(action), std::move(sender), ActionRunner::Origin::followUp);
    stack ? removeFromStack(*stack) : closeTransientTab(*this);
}

void LoadingPageViewController::embed(const FlowAction& action, const Sender& sender) {
    auto destination = FlowDestination::from(action, sender);
    if (!destination) {
        return VLKLog(description() + " Could not create destination for " + action.description(), LogType::error);
    }
    if (auto flowController = nearestFlowController(*this)) {
        auto content = flowController->viewController(*destination);
        if (auto* preview = dynamic_cast<FlowPreviewingViewController*>(content.get())) {
            preview->setStartedAsFlowPreview(true);
            preview->flowPreviewingDidEnterPeek();
        }
        setContentViewController(std::move(content));
    }
}

// Removes this page from its stack, so that the user cannot go back to an empty page.
void LoadingPageViewController::removeFromStack(ui::NavigationController& stack) {
    auto pages = stack.viewControllers();
    bool isOnTop = stack.topViewController() == this;
    // From Home, this page and Details, Home and Details remain. No effect if the action has
    // already replaced this page.
    std::erase(pages, this);
    if (pages.empty()) pages = replacedPages_;
    // Neither other pages nor replaced ones are left, and a stack should not end up without pages.
    // So default details take over, or the container goes: the transient tab if the stack was not
    // presented, else the presented stack, unless something is still open above it.
    if (pages.empty()) {
        if (replaceByDefaultDetails(*this)) return;
        if (!stack.presentingViewController()) return closeTransientTab(stack);
        ui::ViewController* over = stack.presentedViewController();
        return over ? removeAfterDialog(*over, stack) : stack.dismissAnimated(true);
    }
    transferDoneItem(*this, *pages.front(), stack);
    // Leaves the stack alone if the action has already put the right pages there. The change is
    // animated only if the user sees it, that is, if this page was on top, and not during another
    // transition.
    if (pages != stack.viewControllers()) {
        stack.setViewControllers(std::move(pages), isOnTop && !stack.transitionCoordinator());
    }
}

// Waits for the end of a dialog, since its buttons may open a page in the stack. No-op if `over` is not a dialog.
void LoadingPageViewController::removeAfterDialog(ui::ViewController& over, ui::NavigationController& stack) {
    bool isDialog = dynamic_cast<ui::InputPage*>(&over);
    if (!isDialog) return;
    // Starts removeFromStack() afresh with the pages that the stack has by then. Weak references,
    // since the page or the stack may be gone when the dialog closes.
    over.whenClosed([self = Weak<LoadingPageViewController>(this), stack = Weak<ui::NavigationController>(stack)] {
        auto page = self.lock();
        auto open = stack.lock();
        if (page && open) page->removeFromStack(*open);
    });
}

}  // namespace quellan
