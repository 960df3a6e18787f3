#include "platform/controllers/NavigationController.h"

#include <algorithm>

#include "platform/input/GestureRecognizer.h"
#include "platform/layers/Animation.h"
#include "platform/views/Window.h"

namespace ui {

namespace {

bool contains(const std::vector<Ref<ViewController>>& pages, const Ref<ViewController>& page) {
    return std::ranges::find(pages, page) != pages.end();
}

// How far the list is scrolled from its top. Below 0 when pulled down, except with a refresh control, which appears
// between title and content.
double scrolledDistance(const ScrollView& list) {
    double way = list.contentOffset().y + list.effectiveContentInset().top;
    return list.refreshControl() ? std::max(way, 0.0) : way;
}

// The page's main list if the large title follows it: at the page's upper edge, and scrollable or pulled down.
ScrollView* listWithTitle(ViewController& page) {
    ScrollView* list = page.extendsUnderBars() ? page.contentScrollView() : nullptr;
    if (!list || !list->isDescendantOf(page.view())) return nullptr;
    bool isAtTop = list == &page.view() || convertRect(list->frame(), list->superview(), &page.view()).y <= 0;
    return isAtTop && (list->hasMoreThanFits() || scrolledDistance(*list) < 0) ? list : nullptr;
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
    view->setClipsToBounds(true);  // pages and bar slide out of the view
    view->addSubview(bar_);
    view->addGestureRecognizer(barHideOnTap_);
    layout_ = Window::beforeLayout([this] { followScrolling(); });
    setView(view);
}

// The stack.

// Callbacks at the end of a running transition may change the stack or release this controller. So each function first
// retains the controller and calls finishEarly().

void NavigationController::push(Ref<ViewController> page, bool animated) {
    Ref<ViewController> self = this;
    finishEarly();
    auto pages = pages_;
    std::erase(pages, page);
    pages.push_back(std::move(page));
    setViewControllers(std::move(pages), animated);
}

Ref<ViewController> NavigationController::pop(bool animated) {
    Ref<ViewController> self = this;
    if (pages_.size() > 1) finishEarly();
    if (pages_.size() < 2) return {};
    auto pages = pages_;
    Ref<ViewController> popped = pages.back();
    pages.pop_back();
    setViewControllers(std::move(pages), animated);
    return popped;
}

std::vector<Ref<ViewController>> NavigationController::popToRoot(bool animated) {
    Ref<ViewController> self = this;
    if (pages_.size() > 1) finishEarly();
    if (pages_.size() < 2) return {};
    std::vector<Ref<ViewController>> popped(pages_.begin() + 1, pages_.end());
    setViewControllers({pages_.front()}, animated);
    return popped;
}

void NavigationController::setViewControllers(std::vector<Ref<ViewController>> pages, bool animated) {
    Ref<ViewController> self = this;
    finishEarly();
    if (pages == pages_) return;
    bool goesBack = !pages.empty() && contains(pages_, pages.back());
    std::ranges::copy_if(pages_, std::back_inserter(removedPages_),
                         [&](const auto& page) { return !contains(pages, page); });
    pages_ = pages;
    addChildren(pages);
    if (pages == pages_) showTopPage(animated, goesBack);  // else a callback has already changed the stack again
}

// Removes a page from the stack that has moved to another container or was removed by removeFromParent().
void NavigationController::didRemoveChild(ViewController& child) {
    if (contains(pages_, child)) {
        auto pages = pages_;
        std::erase(pages, &child);
        setViewControllers(std::move(pages));
    } else if (contains(removedPages_, child)) {
        finishEarly();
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

Size NavigationController::barSize() const { return bar_->sizeThatFits(view().bounds().size()); }

void NavigationController::layOutBar() {
    constexpr double least = 18;  // with less height, a large title has no visible letters
    Size size = barSize();
    if (const ScrollView* list = listUnderBar()) {
        size.height = std::max(size.height - scrolledDistance(*list), NavigationBar::rowHeight);
    }
    bar_->setLargeTitleCollapsed(size.height < NavigationBar::rowHeight + least);
    Rect frame{{0, isNavigationBarHidden_ ? -size.height : view().safeAreaInsets().top}, size};
    if (frame != bar_->frame()) bar_->setFrame(frame);
}

ScrollView* NavigationController::listUnderBar() const {
    return shownPage_ && bar_->showsLargeTitle() ? listWithTitle(*shownPage_) : nullptr;
}

// Includes the lists of popped pages that are still disappearing, since the bar insets of these pages don't change.
double NavigationController::titleCollapseDistance(const ScrollView& list) const {
    for (const auto& page : children()) {
        if (!page->isViewLoaded() || listWithTitle(*page) != &list) continue;
        return std::max(page->barInsets().top - NavigationBar::rowHeight, 0.0);
    }
    return 0;
}

// Lays out the bar while a list scrolls. During a transition, the bar has its own animation.
void NavigationController::followScrolling() {
    if (change_ || isNavigationBarHidden_ || !isOnScreen() || !bar_->showsLargeTitle()) return;
    layOutBar();
    ScrollView* list = listUnderBar();
    bool isDragged = list && (list->isDragging() || list->isDecelerating());
    if (std::exchange(isListDragged_, isDragged) && !isDragged && list) snapLargeTitle(*list);
}

// Scrolls the list so that a partly visible large title collapses or expands, whichever is nearer.
void NavigationController::snapLargeTitle(ScrollView& list) {
    double way = titleCollapseDistance(list), gone = scrolledDistance(list);
    if (gone <= 0 || gone >= way) return;
    Point offset = list.contentOffset();
    list.setContentOffset({offset.x, offset.y - gone + (gone < way / 2 ? 0 : way)}, true);
}

// Disappearing pages keep their frame and insets.
void NavigationController::layOutShownPage() {
    if (!shownPage_) return;
    Rect frame = view().bounds();
    EdgeInsets covered{isNavigationBarHidden_ ? 0 : barSize().height, 0, 0, 0};
    if (!shownPage_->extendsUnderBars() && !isNavigationBarHidden_) {
        frame = frame.inset({bar_->frame().maxY(), 0, 0, 0});
        covered = {};
    }
    shownPage_->setBarInsets(covered);
    shownPage_->view().setFrame(frame);
}

// Properties of the top page.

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
