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

// Where the page or its stack stands over the tabs, nothing else is in it.
static void showTabBeneath(ui::ViewController& page) {
    auto* tabs = page.tabBarController();
    bool isOverTabs = tabs && tabs->selectedIndex() == ui::TabBarController::transientIndex;
    if (isOverTabs && tabs->selectedViewController() == &page) tabs->setTransientViewController(nullptr, true);
}

LoadingPageViewController::LoadingPageViewController(Ref<LoadingPagePresenter> presenter)
    : PresenterPage(presenter, nullptr), presenter_(std::move(presenter)) {
    presenter_->setView(this);
}

void LoadingPageViewController::viewDidLoad() {
    PresenterPage::viewDidLoad();
    view().setBackgroundColor(ui::Color::white());
    presenter_->viewDidLoad();
    placeContent();
}

// Code that closed the page above may navigate in its completion, and goes first.
void LoadingPageViewController::viewDidAppear(bool animated) {
    PresenterPage::viewDidAppear(animated);
    auto goOnWaiting = [self = Weak<LoadingPageViewController>(this)] {
        auto page = self.lock();
        if (auto waiting = page ? std::exchange(page->whenItAppears_, nullptr) : nullptr) waiting();
    };
    ui::MainQueue::postAfterCompletions(goOnWaiting);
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
    if (isViewLoaded()) placeContent();
}

void LoadingPageViewController::placeContent() {
    if (!contentViewController_) return;
    contentViewController_->view().setFrame(view().bounds());
    view().insertSubview(contentViewController_->view(), 0);
}

// Another one that was still loading does not: it no longer hears its answer.
void LoadingPageViewController::takePlaceOf(const std::vector<Ref<ui::ViewController>>& pages) {
    for (const auto& page : pages) {
        auto loading = ui::as<LoadingPageViewController>(page);
        auto replaced = loading ? loading->replacedPages_ : std::vector{page};
        replacedPages_.insert(replacedPages_.end(), replaced.begin(), replaced.end());
    }
}

Ref<ui::ViewController> LoadingPageViewController::pageToOpen() {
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

// Whoever has gone on to something else meanwhile is not called away from there.
void LoadingPageViewController::perform(Ref<Action> action, Sender sender) {
    auto flowAction = ui::as<FlowAction>(action);
    if (startedAsFlowPreview_ && flowAction) return embed(*flowAction, sender);
    if (!isAppeared()) {
        whenItAppears_ = [this, action, sender] { perform(action, sender); };
        return;
    }
    if (auto* over = presentedViewController()) {  // a sheet leaves the page in sight
        return over->whenGone([self = Weak<LoadingPageViewController>(this), action, sender] {
            if (auto page = self.lock()) page->perform(action, sender);
        });
    }
    goOn(std::move(action), std::move(sender));
}

void LoadingPageViewController::goOn(Ref<Action> action, Sender sender) {
    Ref<ui::ViewController> self = this;
    Ref<ui::NavigationController> stack = navigationController();
    auto runner = nearestActionRunner(*this);
    if (!runner) return;
    runner->perform(std::move(action), std::move(sender), ActionRunner::Origin::followUp);
    stack ? leave(*stack) : showTabBeneath(*this);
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

// Nobody shall come back to a page that has nothing to show.
void LoadingPageViewController::leave(ui::NavigationController& stack) {
    auto pages = stack.viewControllers();
    bool isOnTop = stack.topViewController() == this;
    std::erase(pages, this);
    if (pages.empty()) pages = replacedPages_;
    if (pages.empty()) {
        if (giveWayToDefaultDetails(*this)) return;
        if (!stack.presentingViewController()) return showTabBeneath(stack);
        ui::ViewController* over = stack.presentedViewController();
        return over ? leaveAfter(*over, stack) : stack.dismissAnimated(true);
    }
    passDoneItemOn(*this, *pages.front(), stack);
    if (pages != stack.viewControllers()) {
        stack.setViewControllers(std::move(pages), isOnTop && !stack.transitionCoordinator());
    }
}

// The answer to a dialog may still lead to a page in the stack.
void LoadingPageViewController::leaveAfter(ui::ViewController& over, ui::NavigationController& stack) {
    bool isDialog = dynamic_cast<ui::InputPage*>(&over);
    if (!isDialog) return;
    over.whenGone([self = Weak<LoadingPageViewController>(this), stack = Weak<ui::NavigationController>(stack)] {
        auto page = self.lock();
        auto open = stack.lock();
        if (page && open) page->leave(*open);
    });
}

}  // namespace quellan
