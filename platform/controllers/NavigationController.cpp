#include "platform/controllers/NavigationController.h"

#include <algorithm>

#include "platform/input/GestureRecognizer.h"
#include "platform/layers/Animation.h"

namespace ui {

namespace {

bool contains(const std::vector<Ref<ViewController>>& pages, const Ref<ViewController>& page) {
    return std::ranges::find(pages, page) != pages.end();
}

}  // namespace

NavigationController::NavigationController(Ref<NavigationBar> bar)
    : bar_(bar ? std::move(bar) : make<NavigationBar>()), barHideOnTap_(make<TapGestureRecognizer>()) {
    bar_->setOnBack([this] { pop(true); });
    barHideOnTap_->setEnabled(false);
    barHideOnTap_->addTarget(this,
                             [this](GestureRecognizer&) { setNavigationBarHidden(!isNavigationBarHidden_, true); });
}

NavigationController::~NavigationController() { bar_->setOnBack({}); }

void NavigationController::loadView() {
    auto view = make<View>();
    view->setClipsToBounds(true);  // pages slide out of it, and so does the bar
    view->addSubview(bar_);
    view->addGestureRecognizer(barHideOnTap_);
    setView(view);
}

// The stack.

void NavigationController::push(Ref<ViewController> page, bool animated) {
    auto pages = pages_;
    std::erase(pages, page);
    pages.push_back(std::move(page));
    setViewControllers(std::move(pages), animated);
}

Ref<ViewController> NavigationController::pop(bool animated) {
    if (pages_.size() < 2) return {};
    auto pages = pages_;
    Ref<ViewController> popped = pages.back();
    pages.pop_back();
    setViewControllers(std::move(pages), animated);
    return popped;
}

std::vector<Ref<ViewController>> NavigationController::popToRoot(bool animated) {
    if (pages_.size() < 2) return {};
    std::vector<Ref<ViewController>> popped(pages_.begin() + 1, pages_.end());
    setViewControllers({pages_.front()}, animated);
    return popped;
}

void NavigationController::setViewControllers(std::vector<Ref<ViewController>> pages, bool animated) {
    finishChange();
    if (pages == pages_) return;
    Ref<ViewController> self = this;
    bool goesBack = !pages.empty() && contains(pages_, pages.back());
    std::ranges::copy_if(pages_, std::back_inserter(leftPages_),
                         [&](const auto& page) { return !contains(pages, page); });
    pages_ = pages;
    takeIn(pages);
    if (pages == pages_) showTopPage(animated, goesBack);  // else the pages have changed the stack themselves
}

// It has gone to another container, or its page has taken it out.
void NavigationController::didLoseChild(ViewController& child) {
    if (contains(pages_, child)) {
        auto pages = pages_;
        std::erase(pages, &child);
        setViewControllers(std::move(pages));
    } else if (contains(leftPages_, child)) {
        finishChange();
    }
}

ViewController* NavigationController::visibleViewController() const {
    ViewController* presented = presentedViewController();
    return presented ? presented : topViewController();
}

// The bar.

void NavigationController::setNavigationBarHidden(bool hidden, bool animated) {
    if (hidden == isNavigationBarHidden_) return;
    isNavigationBarHidden_ = hidden;
    if (!isViewLoaded()) return;
    view().setNeedsLayout();
    if (!animated || !isOnScreen() || isPlacingPage_) return;
    animate(barAnimationDuration, {.allowsTouches = true}, [this] { view().layoutIfNeeded(); });
}

bool NavigationController::hidesBarsOnTap() const { return barHideOnTap_->isEnabled(); }
void NavigationController::setHidesBarsOnTap(bool hides) { barHideOnTap_->setEnabled(hides); }

void NavigationController::showBarItems() {
    std::vector<Ref<NavigationItem>> items;
    for (const auto& page : pages_) items.emplace_back(page->navigationItem());
    bar_->setItems(std::move(items));
}

void NavigationController::viewDidLayoutSubviews() {
    layOutBar();
    layOutShownPage();
}

void NavigationController::layOutBar() {
    Size size = bar_->sizeThatFits(view().bounds().size());
    bar_->setFrame({{0, isNavigationBarHidden_ ? -size.height : view().safeAreaInsets().top}, size});
}

// Pages that are on their way out keep the room they had.
void NavigationController::layOutShownPage() {
    if (!shownPage_) return;
    Rect frame = view().bounds();
    EdgeInsets covered{isNavigationBarHidden_ ? 0 : bar_->bounds().height, 0, 0, 0};
    if (!shownPage_->extendsUnderBars() && !isNavigationBarHidden_) {
        frame = frame.inset({bar_->frame().maxY(), 0, 0, 0});
        covered = {};
    }
    shownPage_->setBarInsets(covered);
    shownPage_->view().setFrame(frame);
}

// What the page on top decides.

ScrollView* NavigationController::contentScrollView() {
    return pages_.empty() ? nullptr : topViewController()->contentScrollView();
}

Size NavigationController::preferredContentSize() const {
    return pages_.empty() ? ViewController::preferredContentSize() : topViewController()->preferredContentSize();
}

InterfaceOrientations NavigationController::supportedInterfaceOrientations() const {
    return pages_.empty() ? ViewController::supportedInterfaceOrientations()
                          : topViewController()->supportedInterfaceOrientations();
}

}  // namespace ui
