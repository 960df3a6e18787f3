#include "quellan/shelves/LoadingPageViewController.h"

#include "kit/actions/FlowAction.h"
#include "kit/actions/TabChangeAction.h"
#include "kit/base/VLKLog.h"
#include "platform/controllers/NavigationController.h"
#include "quellan/flow/DoneItem.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/views/ErrorViewController.h"

namespace quellan {

LoadingPageViewController::LoadingPageViewController(Ref<LoadingPagePresenter> presenter)
    : PresenterPage(presenter, nullptr), presenter_(std::move(presenter)) {
    presenter_->setView(this);
}

void LoadingPageViewController::viewDidLoad() {
    PresenterPage::viewDidLoad();
    presenter_->viewDidLoad();
    placeContent();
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

void LoadingPageViewController::showLoading() {
    setContentViewController(nullptr);  // an error that the user does not put up with
    auto shield = make<LoadingShieldView>();
    shield->setShowsImmediately(true);
    setOverlayView(shield);
}

// An error goes where the page itself would have gone. Pages that stand alone have no such place.
void LoadingPageViewController::showUpdateError(const Ref<ui::Error>& error) {
    auto page = make<ErrorViewController>();
    page->setError(error);
    if (startedAsFlowPreview_ || presentingViewController() || !isAboveOthers()) {
        page->setRetryHandler([presenter = Weak<LoadingPagePresenter>(presenter_)] {
            if (auto asked = presenter.lock()) asked->reload(true);
        });
        return setContentViewController(page);
    }
    auto showPage = make<FlowAction>(FlowPage::viewController);
    showPage->presentationContext = FlowPresentationContext::push;
    showPage->animationBehavior = FlowAnimationBehavior::never;
    showPage->setPageData(page);
    auto changeTab = make<TabChangeAction>();
    changeTab->navigationTab = NavigationTab::browseFromSearch;
    changeTab->actions = {showPage};
    performAndLeave(changeTab, presenter_, ActionRunner::Origin::interaction);
}

bool LoadingPageViewController::isAboveOthers() const {
    ui::NavigationController* stack = navigationController();
    return stack && stack->viewControllers().size() > 1;
}

void LoadingPageViewController::perform(Ref<Action> action, Sender sender) {
    auto flowAction = ui::as<FlowAction>(action);
    if (startedAsFlowPreview_ && flowAction) return embed(*flowAction, sender);
    performAndLeave(std::move(action), std::move(sender), ActionRunner::Origin::followUp);
}

void LoadingPageViewController::embed(const FlowAction& action, const Sender& sender) {
    auto destination = FlowDestination::from(action, sender);
    if (!destination) {
        return VLKLog(description() + " Could not create destination for " + action.description(), LogType::error);
    }
    if (auto flowController = nearestFlowController(*this)) {
        setContentViewController(flowController->viewController(*destination));
    }
}

void LoadingPageViewController::performAndLeave(Ref<Action> action, Sender sender, ActionRunner::Origin origin) {
    Ref<ui::ViewController> self = this;
    Ref<ui::NavigationController> stack = navigationController();
    auto runner = nearestActionRunner(*this);
    if (!runner) return;
    runner->perform(std::move(action), std::move(sender), origin);
    if (stack) leave(*stack);
}

// Nobody shall come back to a page that has nothing to show.
void LoadingPageViewController::leave(ui::NavigationController& stack) {
    auto pages = stack.viewControllers();
    bool isOnTop = stack.topViewController() == this;
    std::erase(pages, this);
    if (pages.empty()) {
        bool isAlone = stack.presentingViewController() && !stack.presentedViewController();
        if (isAlone) stack.dismissAnimated(true);
        return;
    }
    passDoneItemOn(*this, *pages.front(), stack);
    if (pages != stack.viewControllers()) {
        stack.setViewControllers(std::move(pages), isOnTop && !stack.transitionCoordinator());
    }
}

}  // namespace quellan
