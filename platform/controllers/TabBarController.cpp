/*
 * Keeps a list of tab pages and an optional transient page, and shows one of them together with a
 * tab bar. Selections go through select(), which first stores the new state and then has
 * showSelectedPage() bring the inserted view in line with it. Page callbacks may change tabs or
 * selection in the middle of this, so the code compares its fields again after such calls and
 * holds the pages it still needs.
 */
#include "platform/controllers/TabBarController.h"

#include <algorithm>

#include "platform/base/ScopedFlag.h"
#include "platform/layers/Animation.h"

namespace ui {

TabBarController::TabBarController() : tabBar_(make<TabBar>()) {
    tabBar_->setOnSelect([this](int index) { tabTapped(index); });
}

// The handler captures a bare `this`, and the bar can outlive the controller if someone else still
// holds it.
TabBarController::~TabBarController() { tabBar_->setOnSelect({}); }

void TabBarController::loadView() {
    auto view = make<View>();
    pageArea_ = make<View>();
    pageArea_->setAutoresizing({true, true});
    view->addSubviews({pageArea_, tabBar_});
    setView(view);
}

// Tabs.

void TabBarController::setViewControllers(std::vector<Ref<ViewController>> pages) {
    Ref<ViewController> self = this, selected = tabPage();
    auto former = std::exchange(pages_, pages);
    addChildren(pages);
    if (pages != pages_) return;  // a callback has already changed the tabs again

    std::vector<Ref<TabBarItem>> items;
    for (const auto& page : pages) items.push_back(page->tabBarItem());
    tabBar_->setItems(std::move(items));
    // The selection follows the page, not the index: if B is selected in A, B, C and the new tabs
    // are B, C, the index goes from 1 to 0. If the page is gone, the first tab is selected.
    auto place = std::ranges::find(pages_, selected);
    select(place == pages_.end() ? 0 : int(place - pages_.begin()), transientPage_, false);
    // Comes last, when pages_ no longer holds the former pages. didRemoveChild() then finds
    // nothing to erase and does not set the tabs once more.
    removeFormerPages(former, pages_);
}

void TabBarController::didRemoveChild(ViewController& child) {
    if (transientPage_ == &child) return setTransientViewController({}, false);
    auto pages = pages_;
    if (std::erase(pages, &child)) setViewControllers(std::move(pages));
}

// Selection.

ViewController* TabBarController::tabPage() const {
    // With no tabs, index 0 is not below size 0, so the result is null.
    return size_t(tabIndex_) < pages_.size() ? pages_[tabIndex_].get() : nullptr;
}

ViewController* TabBarController::selectedViewController() const {
    return transientPage_ ? transientPage_.get() : tabPage();
}

void TabBarController::setSelectedIndex(int index) {
    // The empty transient page means that selecting a tab also ends a transient page.
    if (index >= 0 && size_t(index) < pages_.size()) select(index, {}, false);
}

void TabBarController::setSelectedViewController(ViewController* page) {
    auto place = std::ranges::find(pages_, page, &Ref<ViewController>::get);
    if (place != pages_.end()) setSelectedIndex(int(place - pages_.begin()));
}

void TabBarController::setTransientViewController(Ref<ViewController> page, bool animated) {
    if (page != transientPage_) select(tabIndex_, std::move(page), animated);
}

void TabBarController::tabTapped(int index) {
    Ref<ViewController> self = this, page = pages_[index];
    auto delegate = delegate_.lock();
    if (delegate && !delegate->shouldSelect(*this, *page)) return;
    // Looks the page up again instead of using `index`, as the delegate may have changed the tabs
    // in shouldSelect().
    setSelectedViewController(page.get());
    if (delegate) delegate->didSelect(*this, *page);
}

void TabBarController::select(int index, Ref<ViewController> transientPage, bool animated) {
    tabIndex_ = index;
    Ref<ViewController> self = this, former = std::exchange(transientPage_, transientPage);
    if (transientPage) addChildren({transientPage});
    tabBar_->setSelectedIndex(selectedIndex());
    showSelectedPage(animated);
    // A callback may have made the former page transient again or moved it to another parent. It
    // must then stay where it is.
    if (former && former != transientPage_ && former->parent() == this) former->removeFromParent();
}

// The visible page.

void TabBarController::showContent() {
    if (shownPage_ != selectedViewController()) showSelectedPage(false);
}

// Appearance callbacks may select another tab. So a running change is ended before the next one begins.
void TabBarController::showSelectedPage(bool animated) {
    if (shownPage_ == selectedViewController() && !isExchangingPages_) return;
    // Ending the running change calls back into pages, which can alter the selection. Hence the
    // same comparison before and after.
    if (pageArea_) AppearanceChange::finishAllWithin(*pageArea_);
    if (shownPage_ == selectedViewController()) return;
    // While the tabs are not visible, no page is inserted. showContent() later sees the difference
    // and inserts the selected one.
    if (!showsContent()) return removeViewOf(std::exchange(shownPage_, nullptr));
    auto exchangePages = [this] { exchangeShownPage(); };
    animated ? crossDissolve(pageArea_->layer(), pageFadeDuration, exchangePages) : exchangePages();
}

void TabBarController::exchangeShownPage() {
    Ref<ViewController> selected = selectedViewController(), former = shownPage_;
    auto change = make<AppearanceChange>(former, selected, false);
    // The change keeps this handler, so it captures a plain pointer: a Ref would make the change
    // own itself.
    auto finish = [this, former, change = change.get()] { change->end([&] { removeViewOf(former); }); };
    change->setFinishesEarly(finish);
    ScopedFlag exchanging(isExchangingPages_);
    change->begin([&] {
        shownPage_ = selected;
        if (!selected) return;
        layOutShownPage();  // loads the page, whose viewDidLoad may select another one
        if (shownPage_ == selected) pageArea_->addSubview(selected->view());
    });
    finish();
}

void TabBarController::viewDidLayoutSubviews() {
    Rect bounds = view().bounds();
    double height = tabBar_->sizeThatFits(bounds.size()).height;
    // In a view 800 high with a bottom safe area of 34, a bar of height 49 starts at 800 - 34 - 49
    // = 717.
    tabBar_->setFrame({0, bounds.height - view().safeAreaInsets().bottom - height, bounds.width, height});
    layOutShownPage();
}

void TabBarController::layOutShownPage() {
    if (!shownPage_) return;
    Rect frame = pageArea_->bounds();
    // A page that extends under the bars gets the whole area and learns the covered height as an
    // inset. Otherwise its frame ends above the bars, and an inset would count them twice.
    EdgeInsets covered{0, 0, heightOfBars(), 0};
    if (!shownPage_->extendsUnderBars()) {
        frame = frame.inset({0, 0, heightOfBars() + view().safeAreaInsets().bottom, 0});
        covered = {};
    }
    shownPage_->setBarInsets(covered);
    shownPage_->view().setFrame(frame);
}

ScrollView* TabBarController::contentScrollView() {
    ViewController* page = selectedViewController();
    return page ? page->contentScrollView() : nullptr;
}

InterfaceOrientations TabBarController::supportedInterfaceOrientations() const {
    ViewController* page = selectedViewController();
    return page ? page->supportedInterfaceOrientations() : ViewController::supportedInterfaceOrientations();
}

}  // namespace ui
