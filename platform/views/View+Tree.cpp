/*
 * Keeps the tree of views in step with the tree of layers, and passes down what views inherit:
 * window, traits, tint and safe area. The functions that add or reorder subviews end in insert(),
 * which either reorders within the same superview or calls moveTo(); removal calls moveTo() with
 * null. moveTo() relinks the view between its "will" and "did" callbacks and refreshes the
 * inherited values. Callbacks can change the tree at any point, so walks down the tree use a copy
 * of the subviews or an index.
 */
#include <algorithm>

#include "platform/controllers/ViewController.h"
#include "platform/input/TouchDelivery.h"
#include "platform/views/ViewExtras.h"
#include "platform/views/Window.h"

namespace ui {

namespace {

std::optional<Color> defaultTint;
Color fallbackTint = Color::tintBlue();

}  // namespace

View::~View() {
    // Subviews held elsewhere outlive this view, so their pointers to it are cleared and their
    // layers taken out.
    for (const auto& subview : subviews_) {
        subview->superview_ = nullptr;
        subview->layer_->removeFromSuperlayer();
    }
    dropGestureRecognizers();
    layer_->setOwner(nullptr);
}

Window* View::window() const {
    const View* top = this;
    while (top->superview_) top = top->superview_;
    // The cast is valid only because isWindow_ marks the top view as a Window.
    return top->isWindow_ ? static_cast<Window*>(const_cast<View*>(top)) : nullptr;
}

bool View::isDescendantOf(const View& view) const {
    const View* each = this;
    while (each && each != &view) each = each->superview_;
    return each;
}

Responder* View::nextResponder() {
    if (ViewController* controller = this->controller()) return controller;
    return superview_;
}

ViewController* View::controller() const { return extras_ ? extras_->controller : nullptr; }
void View::setController(ViewController* controller) { extras().controller = controller; }

bool View::isOnScreen() const {
    const Window* window = this->window();
    return window && !window->isHidden();
}

// Hierarchy. `inFront` is the sibling directly in front of the new position. An index could change during callbacks.

void View::addSubview(Ref<View> view) { insert(std::move(view), nullptr); }

void View::addSubviews(std::initializer_list<Ref<View>> views) {
    for (const auto& view : views) addSubview(view);
}

void View::insertSubview(Ref<View> view, size_t index) {
    // `index` counts the siblings without `view` itself. With subviews A, B, C, moving A to index
    // 1 skips A, counts B and stops at C, which gives B, A, C. An index past the end puts the view
    // in front of all.
    for (const auto& sibling : subviews_) {
        if (sibling == view) continue;
        if (index-- == 0) return insert(std::move(view), sibling.get());
    }
    insert(std::move(view), nullptr);
}

void View::insertSubviewAbove(Ref<View> view, const View& sibling) {
    // The sibling after `sibling` becomes `inFront`. If there is none, or `sibling` is not a
    // subview, the view goes in front of all.
    auto next = std::ranges::find(subviews_, &sibling, &Ref<View>::get);
    if (next != subviews_.end()) ++next;
    if (next != subviews_.end() && *next == view) ++next;
    insert(std::move(view), next == subviews_.end() ? nullptr : next->get());
}

void View::insertSubviewBelow(Ref<View> view, const View& sibling) { insert(std::move(view), &sibling); }

void View::bringToFront(View& subview) {
    if (subview.superview_ == this) insert(subview, nullptr);
}

void View::sendToBack(View& subview) {
    if (subview.superview_ == this) insertSubview(subview, 0);
}

void View::removeFromSuperview() {
    if (superview_) moveTo(nullptr, nullptr);
}

void View::insert(Ref<View> view, const View* inFront) {
    if (!view || view == inFront) return;
    if (view->superview_ != this) return view->moveTo(this, inFront);
    // The superview stays the same, so the view is only reordered, without the callbacks of
    // moveTo(). It must be erased first, or link() would list it twice.
    std::erase(subviews_, view);
    link(view, inFront);
}

// Moves the view with its whole tree, or takes it out if `superview` is null. The order matters:
// what needs the old window comes before unlink(), what is inherited comes after link().
void View::moveTo(View* superview, const View* inFront) {
    if (superview && superview->isDescendantOf(*this))
        fatal("A view cannot be added to itself or to one of its subviews");
    // Both are held until the end: unlink() may drop the last other reference to this view, and
    // callbacks may release the superview.
    Ref<View> self = this, newSuperview = superview;
    Window* window = superview ? superview->window() : nullptr;
    bool changesWindow = window != this->window();
    if (changesWindow) {
        // Must happen while the view is still linked, since resignFirstResponderInside() skips a
        // first responder that has no window.
        resignFirstResponderInside();
        TouchDelivery::shared().cancelPresses(*this);
    }
    // A move from one visible window to another makes both true, so pages are told neither that
    // they hide nor that they show.
    bool wasOnScreen = isOnScreen(), staysOnScreen = window && !window->isHidden();
    std::vector<Ref<ViewController>> leavingPages;
    if (wasOnScreen && !staysOnScreen) leavingPages = AppearanceChange::willHide(*this);

    willMoveToSuperview(superview);
    if (changesWindow) visitTree([&](View& view) { view.willMoveToWindow(window); });

    if (superview_) superview_->unlink(self);
    if (superview) superview->link(self, inFront);
    setNeedsLayout();

    if (superview) {
        inheritTraits(superview->traits_);
        // takeTraits() stops at views whose traits are equal already, so the line above may not
        // reach pages deeper in the tree. This pass does.
        if (changesWindow && window) notifyPagesOfTraits();
        if (window) notifyOfTint();
        updateSafeArea();
    }
    didMoveToSuperview();
    if (changesWindow) notifyOfWindow();

    AppearanceChange::didHide(leavingPages);
    // Asks again instead of using `staysOnScreen`, because the callbacks above may have moved the
    // view or hidden the window.
    if (!wasOnScreen && isOnScreen()) AppearanceChange::didShow(*this);
}

// Inserts the view and its layer. Layers of this view that belong to no subview keep their position.
void View::link(const Ref<View>& view, const View* inFront) {
    auto place = std::ranges::find(subviews_, inFront, &Ref<View>::get);
    const auto& layers = layer_->sublayers();
    size_t index = layers.size();
    if (place != subviews_.end()) {
        auto end = std::ranges::find(layers, inFront->layer_);
        // Counts the layers behind that of `inFront`, as if the view's own were already taken out.
        // With layers X, a, b, where X belongs to no subview, moving a directly behind b gives
        // index 1, not 2.
        index = std::count_if(layers.begin(), end, [&](const auto& layer) { return layer != view->layer_; });
    }
    layer_->insertSublayer(view->layer_, index);
    subviews_.insert(place, view);
    view->superview_ = this;
    subviewDidChange();
}

void View::unlink(const Ref<View>& view) {
    view->layer_->removeFromSuperlayer();
    view->superview_ = nullptr;
    std::erase(subviews_, view);
    subviewDidChange();
}

// Visits superviews first. Subviews that `visit` adds to the visited view are visited, removed ones are not.
template <class Visit>
void View::visitTree(const Visit& visit) {
    visit(*this);
    // Copied after the visit, so that added subviews are included. The copy also keeps them alive
    // during the loop.
    for (const auto& subview : std::vector(subviews_)) {
        if (subview->superview_ == this) subview->visitTree(visit);
    }
}

// Calls didMoveToWindow() on each view of this tree whose window has changed since its last call.
void View::notifyOfWindow() {
    visitTree([](View& view) {
        Window* window = view.window();
        // lastWindow_ is updated before the call, so if didMoveToWindow() moves views itself, the
        // nested pass does not report the same window again.
        if (std::exchange(view.lastWindow_, window) != window) view.didMoveToWindow();
    });
}

void View::resignFirstResponderInside() {
    auto first = as<View>(firstResponder());
    if (first && first->window() && first->isDescendantOf(*this)) first->resignFirstResponder();
}

// Traits.

TraitCollection View::traitCollection() const { return traits_; }

// The root view of a page gets its traits from the page.
void View::inheritTraits(const TraitCollection& surroundings) {
    if (ViewController* controller = this->controller()) {
        controller->inheritTraits(surroundings);
    } else {
        takeTraits(surroundings);
    }
}

// Calls traitCollectionDidChange() on pages that enter a window for the first time, even if the traits are the same.
void View::notifyPagesOfTraits() {
    if (controller() && superview_) inheritTraits(superview_->traits_);
    // Goes by index and checks the size each time, because callbacks may change the list. The Ref
    // keeps the current subview alive.
    for (size_t index = 0; index < subviews_.size(); ++index) Ref<View>(subviews_[index])->notifyPagesOfTraits();
}

void View::takeTraits(const TraitCollection& traits) {
    if (traits == traits_) return;
    // The new traits are stored before the callback, which can therefore read them from
    // traitCollection() and compare them with `previous`.
    TraitCollection previous = std::exchange(traits_, traits);
    setNeedsLayout();
    setNeedsDisplay();
    traitCollectionDidChange(&previous);
    for (const auto& subview : std::vector(subviews_)) {
        // Passes traits_ rather than `traits`, since a callback may have led to newer ones.
        if (subview->superview_ == this) subview->inheritTraits(traits_);
    }
}

LayoutDirection View::layoutDirectionOverride() const {
    return extras_ ? extras_->layoutDirection : LayoutDirection::unspecified;
}

// Affects this view alone: subviews inherit traits_, which the override does not change.
void View::setLayoutDirectionOverride(LayoutDirection direction) {
    if (direction == layoutDirectionOverride()) return;
    extras().layoutDirection = direction;
    setNeedsLayout();
    setNeedsDisplay();
}

LayoutDirection View::layoutDirection() const {
    LayoutDirection own = layoutDirectionOverride();
    return own == LayoutDirection::unspecified ? traits_.layoutDirection : own;
}

// Tint.

Color View::tintColor() const {
    // The nearest color wins, starting with the view's own.
    for (const View* view = this; view; view = view->superview_) {
        if (view->extras_ && view->extras_->tintColor) return *view->extras_->tintColor;
    }
    return defaultTintColor();
}

void View::setTintColor(std::optional<Color> color) {
    if (!color && !extras_) return;
    extras().tintColor = color;
    // Outside a window nobody is notified. moveTo() makes up for it when the view enters one.
    if (window()) notifyOfTint();
}

Color View::defaultTintColor() { return defaultTint.value_or(fallbackTint); }

void View::setDefaultTintColor(std::optional<Color> color) {
    defaultTint = color;
    for (const auto& window : Window::all()) window->notifyOfTint();
}

void View::setFallbackTintColor(Color color) {
    fallbackTint = color;
    setDefaultTintColor(defaultTint);  // notifies all views
}

void View::notifyOfTint() {
    visitTree([](View& view) {
        Color tint = view.tintColor();
        // A view whose tint is unchanged, such as one with its own color, is not called, but its
        // subviews are still checked.
        if (view.lastTint_ == tint) return;
        view.lastTint_ = tint;
        view.tintColorDidChange();
    });
}

// Safe area.

EdgeInsets View::safeAreaInsets() const { return extras_ ? extras_->safeAreaInsets : EdgeInsets{}; }

void View::changeSafeArea(const EdgeInsets& insets) {
    // Equal insets end the descent, so the subviews are updated only after a real change.
    if (insets == safeAreaInsets()) return;
    extras().safeAreaInsets = insets;
    setNeedsLayout();
    safeAreaInsetsDidChange();
    if (ViewController* controller = this->controller()) controller->viewSafeAreaInsetsDidChange();
    for (const auto& subview : std::vector(subviews_)) subview->updateSafeArea();
}

void View::updateSafeArea() {
    // A view without a superview keeps the insets it has.
    if (!superview_) return;
    EdgeInsets insets = superview_->edgesCovering(frame());
    // For the root view of a page, the page's bars cover further space, which its subviews then
    // inherit through these insets.
    if (ViewController* controller = this->controller()) insets = insets + controller->barInsets();
    changeSafeArea(insets);
}

EdgeInsets View::edgesCovering(const Rect& frame) const {
    EdgeInsets edges = safeAreaInsets();
    if (edges == EdgeInsets{} || !sharesSafeArea()) return {};
    // Returns how far `frame` reaches into each unsafe edge. Take bounds that start at 0 with a
    // top inset of 50: a frame from y = 20 to 120 gets min(50, 120) - max(0, 20) = 30 at the top.
    // One that starts at 60 would get -10, which becomes 0.
    Rect bounds = this->bounds(), safe = bounds.inset(edges);
    auto overlap = [](double start, double end, double otherStart, double otherEnd) {
        return std::max(std::min(end, otherEnd) - std::max(start, otherStart), 0.0);
    };
    return {overlap(bounds.y, safe.y, frame.y, frame.maxY()), overlap(bounds.x, safe.x, frame.x, frame.maxX()),
            overlap(safe.maxY(), bounds.maxY(), frame.y, frame.maxY()),
            overlap(safe.maxX(), bounds.maxX(), frame.x, frame.maxX())};
}

}  // namespace ui
