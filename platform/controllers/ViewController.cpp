/*
 * Gives pages their common behaviour: a root view that is loaded on first use, a tree of parents
 * and children, and traits that are passed down this tree. A parent owns its children, while
 * parent_ is a bare pointer that removal and the destructor clear. Notified pages may change the
 * tree, so the loops that call them run over copies of children_, and methods hold a Ref to a page
 * that might be released meanwhile.
 */
#include "platform/controllers/ViewController.h"

#include <algorithm>

#include "platform/base/Bundle.h"
#include "platform/base/MainQueue.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controllers/SplitViewController.h"
#include "platform/controllers/TabBarController.h"
#include "platform/graphics/Screen.h"
#include "platform/lists/CollectionView.h"
#include "platform/views/Device.h"
#include "platform/views/Window.h"

namespace ui {

namespace {

std::string editTitle(bool isEditing) { return Bundle::main().text(isEditing ? "ACTION_DONE" : "ACTION_EDIT"); }

}  // namespace

// Until a parent or window supplies traits, the page assumes a window as wide as the main screen.
ViewController::ViewController() : traits_(Device::current().traitsOfWindow(Screen::main().bounds().width)) {}

ViewController::~ViewController() {
    // Children may live on if others hold them, and must not keep a pointer to a destroyed parent.
    for (const auto& child : children_) child->parent_ = nullptr;
    if (view_) view_->setController(nullptr);
}

// The root view.

void ViewController::loadView() { setView(make<View>()); }

void ViewController::setView(Ref<View> view) {
    if (view_) view_->setController(nullptr);
    view_ = std::move(view);
    view_->setController(this);
    view_->setAutoresizing({true, true});
    view_->takeTraits(traits_);

    // The new view is not in a window yet, so the responders above the page are searched for a
    // view that is. Its window gives a better first size than the screen.
    Window* window = firstInChain(*this, [](Responder& responder) {
        auto* view = dynamic_cast<View*>(&responder);
        return view ? view->window() : nullptr;
    });
    view_->setFrame({{}, window ? window->bounds().size() : Screen::main().bounds().size()});
}

View& ViewController::view() const {
    const_cast<ViewController*>(this)->loadViewIfNeeded();
    return *view_;
}

void ViewController::loadViewIfNeeded() {
    if (view_) return;
    // The constructor of the base class runs before the derived object is complete, so an
    // overridden loadView() would not be called from there.
    if (!isMade()) fatal("A page's view cannot be loaded in its constructor: load it in didMake()");
    // loadView() must call setView() before it uses view(): while view_ is null, view() would
    // start loading again without end.
    loadView();
    if (!view_) fatal(className(*this) + " has no view: call setView() in loadView()");
    // view_ is set by now, so viewDidLoad() may use view() freely.
    viewDidLoad();
}

// Must not load the view.
Responder* ViewController::nextResponder() {
    // A presented page passes events to its presenter, even if its view lies in another container.
    // The parent comes into play while the view is missing or not inserted.
    if (Ref<ViewController> presenter = presenter_.lock()) return presenter.get();
    if (view_ && view_->superview()) return view_->superview();
    if (parent_) return parent_;
    return window_;
}

// Containment.

void ViewController::addChild(Ref<ViewController> child) {
    // A child that is already here keeps its place. One from another parent leaves it first, with
    // that parent's didRemoveChild() called. The child is not told of its new parent here: that is
    // up to the caller, as in addChildren().
    if (child->parent_ == this) return;
    child->removeFromParent();
    children_.push_back(child);
    child->parent_ = this;
    child->joinTraits(traitsForChild(*child, traits_));
}

void ViewController::addChildren(const std::vector<Ref<ViewController>>& pages) {
    for (const auto& page : pages) {
        // Also skips a page that is listed twice, so it is notified once.
        if (page->parent_ == this) continue;
        addChild(page);
        page->didMoveToParent(this);
    }
}

void ViewController::removeViewOf(const Ref<ViewController>& page) {
    // Another container may already have taken over the view, and it must not be pulled out of
    // there. A page without a loaded view has no surrounding page, so view() loads nothing here.
    if (page && page->surroundingPage() == this) page->view().removeFromSuperview();
}

void ViewController::removeFormerPages(const std::vector<Ref<ViewController>>& former,
                                       const std::vector<Ref<ViewController>>& current) {
    for (const auto& page : former) {
        if (std::ranges::find(current, page) != current.end()) continue;
        removeViewOf(page);
        // Taking the view out can trigger callbacks that already removed the page or gave it to
        // another parent.
        if (page->parent_ == this) page->removeFromParent();
    }
}

ViewController* ViewController::surroundingPage() const {
    // The search begins at the superview, since the page's own view would lead back to the page.
    const View* view = viewIfLoaded();
    while (view && (view = view->superview())) {
        if (ViewController* page = view->controller()) return page;
    }
    return nullptr;
}

bool ViewController::showsContent() const { return appearance_ != Appearance::disappeared || isOnScreen(); }

void ViewController::removeFromParent() {
    if (!parent_) return;
    // The parent's list may hold the last reference to the page, hence `self`. parent_ is cleared
    // first, so a second removal from within didRemoveChild() returns at once.
    Ref<ViewController> self = this, parent = std::exchange(parent_, nullptr);
    std::erase(parent->children_, self);
    parent->didRemoveChild(*this);
    didMoveToParent(nullptr);
    endDisplayIfLeft();
}

// If the page was removed for good, its lists release their cells while the page can still be notified, and the
// handlers of whenClosed() run.
void ViewController::endDisplayIfLeft() {
    if (appearance_ == Appearance::disappeared && !parent_ && !window_ && !presenter_.lock()) endDisplay();
}

void ViewController::endDisplay() {
    callCloseHandlers();
    if (view_) CollectionView::endDisplayIn(*view_);
    for (const auto& child : std::vector(children_)) child->endDisplay();
}

void ViewController::callCloseHandlers() {
    if (closeHandlers_.empty()) return;
    // Moving the handlers out ensures that they run once, even if endDisplay() is called again.
    // The task owns them and does not need the page to stay alive.
    auto tell = [waiting = std::exchange(closeHandlers_, {})] {
        for (const auto& handler : waiting) handler();
    };
    MainQueue::postAfterCompletions(tell);
}

// Traits, size and memory.

TraitCollection ViewController::traitsForChild(const ViewController& child, const TraitCollection& own) const {
    return child.overrideTraits_.value_or(own);
}

void ViewController::setOverrideTraits(std::optional<TraitCollection> traits, ViewController& child) {
    child.overrideTraits(traits);
}

void ViewController::overrideTraits(std::optional<TraitCollection> traits) {
    overrideTraits_ = traits;
    // A container can refine the override in its traitsForChild(). Without a parent, clearing the
    // override leaves the current traits as they are.
    joinTraits(parent_ ? parent_->traitsForChild(*this, parent_->traits_) : traits.value_or(traits_));
}

// Called when the parent, the window or overrideTraits_ has changed. A page that has never been in a window is notified
// of its traits when it enters one.
void ViewController::joinTraits(const TraitCollection& traits) {
    hasBeenInWindow_ ? takeTraits(traits) : startWith(traits);
}

void ViewController::startWith(const TraitCollection& traits) {
    // Sets the traits silently through the whole subtree: traitCollectionDidChange() is left to
    // takeTraits().
    traits_ = traits;
    if (view_) view_->takeTraits(traits);
    for (const auto& child : children_) child->startWith(traitsForChild(*child, traits));
}

void ViewController::inheritTraits(const TraitCollection& surroundings) {
    // `surroundings` counts just for a page without a parent and without an override.
    takeTraits(parent_ ? parent_->traitsForChild(*this, parent_->traits_) : overrideTraits_.value_or(surroundings));
}

void ViewController::takeTraits(const TraitCollection& traits) {
    bool isFirstInWindow = !hasBeenInWindow_ && view_ && (view_->window() || isInChange_);
    // On first entry into a window the page is notified even if the traits are equal, with null as
    // the previous ones.
    if (traits == traits_ && !isFirstInWindow) return adoptTraits();  // they may have changed outside of a window
    Ref<ViewController> self = this;
    TraitCollection previous = std::exchange(traits_, traits);
    // Set before the callbacks, so that a nested call does not count as the first one again.
    hasBeenInWindow_ |= isFirstInWindow;
    adoptTraits();
    traitCollectionDidChange(isFirstInWindow ? nullptr : &previous);
    // Uses traits_, not the argument, because traitCollectionDidChange() may have led to newer
    // traits.
    if (view_) view_->takeTraits(traits_);
    if (isVisible()) showContent();
    for (const auto& child : std::vector(children_)) {
        // An earlier child's callback may have removed this one, which then no longer takes its
        // traits from here.
        if (child->parent_ == this) child->inheritTraits(traits_);
    }
}

void ViewController::willTransition(const TraitCollection& traits, TransitionCoordinator& coordinator) {
    for (const auto& child : std::vector(children_)) {
        TraitCollection childTraits = traitsForChild(*child, traits);
        // A child whose traits are fixed by an override sees no difference and is not notified,
        // nor are its own children through it.
        if (childTraits != child->traits_) child->willTransition(childTraits, coordinator);
    }
}

void ViewController::viewWillTransition(Size size, TransitionCoordinator& coordinator) {
    for (const auto& child : std::vector(children_)) {
        child->viewWillTransition(sizeForChild(*child, size), coordinator);
    }
}

void ViewController::changeSize(Size size, const TraitCollection& traits, TransitionCoordinator* windowChange,
                                const std::function<void()>& place) {
    auto ownChange = make<TransitionCoordinator>();
    TransitionCoordinator& coordinator = windowChange ? *windowChange : *ownChange;
    // The order matters: the callbacks are announced while the old size and traits still apply,
    // then the view is placed and the traits change, and last the blocks run that the callbacks
    // added. If a window change is passed in, they were added to that coordinator, so `ownChange`
    // is empty and the last two calls do nothing.
    if (traits != traits_) willTransition(traits, coordinator);
    if (size != view().bounds().size()) viewWillTransition(size, coordinator);
    if (overrideTraits_) {  // else a callback has dismissed the page
        place();
        overrideTraits(traits);
    }
    ownChange->runAlongside();
    ownChange->finish(false);
}

TransitionCoordinator* ViewController::transitionCoordinator() const {
    for (const ViewController* page = this; page; page = page->parent_) {
        if (page->coordinator_) return page->coordinator_.get();
    }
    return nullptr;
}

void ViewController::notifyOfLowMemory() {
    didReceiveMemoryWarning();
    // The copy keeps the loop valid if a page drops children to free memory.
    for (const auto& child : std::vector(children_)) child->notifyOfLowMemory();
}

// Containers.

namespace {

// The search starts at the parent, so a container that asks for its own kind gets an outer one or
// null.
template <class Container>
Container* nearestAbove(const ViewController& page) {
    for (ViewController* each = page.parent(); each; each = each->parent()) {
        if (auto* container = dynamic_cast<Container*>(each)) return container;
    }
    return nullptr;
}

}  // namespace

NavigationController* ViewController::navigationController() const { return nearestAbove<NavigationController>(*this); }
SplitViewController* ViewController::splitViewController() const { return nearestAbove<SplitViewController>(*this); }
TabBarController* ViewController::tabBarController() const { return nearestAbove<TabBarController>(*this); }

// Status bar and orientation.

void ViewController::updateStatusBarAppearance() { FrontPage::showStatusBar(); }

InterfaceOrientations ViewController::supportedInterfaceOrientations() const {
    bool isTablet = Device::current().idiom() == InterfaceIdiom::tablet;
    return isTablet ? InterfaceOrientations::all : InterfaceOrientations::portrait;
}

// Bars.

void ViewController::setBarInsets(const EdgeInsets& insets) {
    if (insets == barInsets_) return;
    barInsets_ = insets;
    // An unloaded view needs no update here, as the insets are already stored in the page.
    if (view_) view_->updateSafeArea();
}

void ViewController::setAutomaticallyAdjustsScrollViewInsets(bool adjusts) {
    automaticallyAdjustsScrollViewInsets_ = adjusts;
    if (ScrollView* list = contentScrollView()) list->setNeedsLayout();
}

bool ViewController::keepsClearOfBars(const ScrollView& list) const {
    // Compares addresses, so just the page's main list is adjusted and other lists in it are not.
    // The const_cast is needed because contentScrollView() is not const.
    return automaticallyAdjustsScrollViewInsets() && const_cast<ViewController*>(this)->contentScrollView() == &list;
}

double ViewController::titleCollapseDistance(const ScrollView& list) const {
    return parent_ ? parent_->titleCollapseDistance(list) : 0;
}

void ViewController::setExtendsUnderBars(bool extends) {
    if (extends == extendsUnderBars_) return;
    extendsUnderBars_ = extends;
    // The frame is chosen by the container, as in layOutShownPage() of the tabs, so the parent's
    // view is the one to lay out again.
    if (parent_ && parent_->view_) parent_->view_->setNeedsLayout();
}

void ViewController::setTitle(std::optional<std::string> title) {
    title_ = std::move(title);
    if (navigationItem_) navigationItem_->setTitle(title_);
}

NavigationItem& ViewController::navigationItem() {
    // Made on first use with the title set so far. Later titles reach it through setTitle().
    if (!navigationItem_) navigationItem_ = make<NavigationItem>(title_);
    return *navigationItem_;
}

// Pages without an item of their own use that of the stack's first page, else the stack's.
Ref<TabBarItem> ViewController::tabBarItem() {
    if (tabBarItem_) return tabBarItem_;
    auto* stack = dynamic_cast<NavigationController*>(this);
    if (!stack) stack = navigationController();
    if (stack && !stack->viewControllers().empty()) {
        // Reads the field directly. Calling tabBarItem() on the first page would find this stack
        // again and recurse without end.
        if (Ref<TabBarItem> item = stack->viewControllers().front()->tabBarItem_) return item;
    }
    ViewController& owner = stack ? *stack : *this;
    if (!owner.tabBarItem_) owner.tabBarItem_ = make<TabBarItem>(title_);
    return owner.tabBarItem_;
}

// The base class has nothing to animate. The unnamed argument is for overrides, such as the one
// that passes it to a table.
void ViewController::setEditing(bool editing, bool) {
    isEditing_ = editing;
    if (editButtonItem_) editButtonItem_->setTitle(editTitle(editing));
}

Ref<BarButtonItem> ViewController::editButtonItem() {
    if (!editButtonItem_) {
        // The page owns the button and the button owns the handler, so a strong reference to the
        // page would keep all three alive.
        editButtonItem_ =
            make<BarButtonItem>(editTitle(isEditing()), [page = Weak<ViewController>(this)](BarButtonItem&) {
                // Goes through the virtual setEditing(), which also changes the button's title.
                if (auto edited = page.lock()) edited->setEditing(!edited->isEditing(), true);
            });
    }
    return editButtonItem_;
}

}  // namespace ui
