#include "platform/lists/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "platform/controllers/ViewController.h"
#include "platform/layers/Animation.h"
#include "platform/lists/RefreshControl.h"
#include "platform/lists/ScrollMotion.h"
#include "platform/lists/ScrollTest.h"

namespace ui {

ScrollView::ScrollView(const Rect& frame) : View(frame), motion_(std::make_unique<Motion>(*this)) {
    View::setClipsToBounds(true);
    addGestureRecognizer(motion_->pan());
}

ScrollView::~ScrollView() = default;

// Offset.

void ScrollView::setContentOffset(Point offset, bool animated) {
    if (animated && animationsEnabled()) return motion_->animateTo(offset);
    setBounds({offset, bounds().size()});
    motion_->stop();
}

void ScrollView::setBounds(const Rect& newBounds) {
    bool isStep = motion_->takeStep();
    Rect before = this->bounds(), bounds = newBounds;
    if (bounds == before) return;
    if (isPagingEnabled() && bounds.x == before.x) bounds.x = offsetOfPage(bounds.width);
    View::setBounds(bounds);
    boundsDidChange();
    if (bounds.origin() == before.origin()) return;
    setNeedsLayout();
    if (auto delegate = delegate_.lock()) delegate->didScroll(*this);
    if (!isStep) motion_->stop();
    if (auto control = refreshControl_) control->follow(*this);
}

// At another width, the list stays at the same page.
double ScrollView::offsetOfPage(double newWidth) const {
    double width = bounds().width, left = effectiveContentInset().left;
    if (width == newWidth || width <= 0) return contentOffset().x;
    return std::round((motion_->destination().x + left) / width) * newWidth - left;
}

void ScrollView::moveContentBy(Point distance) { motion_->shift(distance); }

Rect ScrollView::offsetRange() const {
    EdgeInsets insets = effectiveContentInset();
    Size content = contentSize(), visible = bounds().size();
    double x = -insets.left, y = restingTop();
    double end = content.height + insets.bottom - visible.height;
    if (hasMoreThanFits()) end = std::max(end, titleCollapseDistance() - insets.top);  // enough to collapse the title
    return {x, y, std::max(content.width + insets.right - visible.width - x, 0.0), std::max(end - y, 0.0)};
}

bool ScrollView::hasMoreThanFits() const {
    constexpr double rounding = 0.5;
    EdgeInsets insets = effectiveContentInset();
    return insets.top + contentSize().height + insets.bottom > bounds().height + rounding;
}

Point ScrollView::withinRange(Point offset) const {
    Rect range = offsetRange();
    return {std::clamp(offset.x, range.x, range.maxX()), std::clamp(offset.y, range.y, range.maxY())};
}

// The scrollable range shrinks with the content and the end inset, and when the list grows. The start inset is left
// out: a larger one must not make up for a range that has shrunk at its end.
void ScrollView::returnToContent() {
    Size size = contentSize(), visible = bounds().size();
    EdgeInsets insets = effectiveContentInset();
    Size hidden{size.width + insets.right - visible.width, size.height + insets.bottom - visible.height};
    Size former = std::exchange(hiddenSize_, hidden).value_or(hidden);
    if (hidden.width < former.width || hidden.height < former.height) hasShrunk_ = true;
    if (!hasShrunk_ || isMoving()) return;
    hasShrunk_ = false;
    ScrollView::setContentOffset(withinRange(contentOffset()));
}

// Motion.

bool ScrollView::isTracking() const { return motion_->isTracking(); }
bool ScrollView::isDragging() const { return motion_->isDragging(); }
bool ScrollView::isDecelerating() const { return motion_->isDecelerating(); }
bool ScrollView::isMoving() const { return motion_->isDragging() || motion_->hasTarget(); }
Point ScrollView::velocity() const { return motion_->velocity(); }
PanGestureRecognizer& ScrollView::panGestureRecognizer() const { return motion_->pan(); }

bool ScrollView::wheelMoved(Point delta) {
    return isScrollEnabled_ && motion_->turnWheel(convertPoint(delta, nullptr, this) - convertPoint({}, nullptr, this));
}

// Content and insets.

void ScrollView::setContentSize(Size size) {
    if (size == contentSize_) return;
    contentSize_ = size;
    setNeedsLayout();
    invalidateIntrinsicContentSize();
}

void ScrollView::setContentInset(const EdgeInsets& inset) {
    changeInsets([&] { contentInset_ = inset; });
}

void ScrollView::setScrollIndicatorInsets(const EdgeInsets& insets) { scrollIndicatorInsets_ = insets; }

EdgeInsets ScrollView::effectiveContentInset() const { return contentInset_ + systemInset_; }

double ScrollView::restingTop() const { return -(effectiveContentInset().top + refreshingInset_); }

// A list at its top, or scrolling there, follows the new top. So does a list that would show a gap above its content.
void ScrollView::changeInsets(const std::function<void()>& change) {
    constexpr double tolerance = 0.001;
    Point destination = motion_->destination();
    double distance = destination.y - restingTop();
    EdgeInsets former = effectiveContentInset();
    change();
    if (effectiveContentInset() != former) setNeedsLayout();  // the range may have shrunk
    Point top{destination.x, restingTop()};
    bool staysAtTop = std::abs(distance) < tolerance;
    bool showsGap = distance > 0 && destination.y < top.y;
    if (isDragging() || !(staysAtTop || showsGap) || top == destination) return;
    isMoving() ? motion_->redirect(top) : ScrollView::setContentOffset(top);
}

// Pull to refresh.

void ScrollView::setRefreshControl(Ref<RefreshControl> control) {
    if (control == refreshControl_) return;
    if (auto former = std::exchange(refreshControl_, control)) {
        former->endRefreshing();
        former->removeFromSuperview();
    }
    if (control) insertSubview(control, 0);
}

// When the room for the control is removed, the list scrolls back to its content.
void ScrollView::setRefreshingInset(double inset) {
    refreshingInset_ = inset;
    Point destination = motion_->destination();
    if (!isDragging() && destination.y < restingTop()) setContentOffset({destination.x, restingTop()}, true);
}

// Insets for bars. Only a page's main list has them, even if it is inside another list.

void ScrollView::setScrollEnabled(bool enabled) {
    isScrollEnabled_ = enabled;
    motion_->pan().setEnabled(enabled);
    updateSystemInset();
}

void ScrollView::setInsetAdjustment(InsetAdjustment adjustment) {
    insetAdjustment_ = adjustment;
    updateSystemInset();
}

// A list without a superview keeps its insets, so that it comes back with the same offset.
void ScrollView::updateSystemInset() {
    if (!superview()) return;
    EdgeInsets inset = edgesUnderBars();
    if (inset == systemInset_) return;
    changeInsets([&] { systemInset_ = inset; });
}

Ref<ScrollViewPage> ScrollView::containingPage() const {
    return firstInChain(const_cast<ScrollView&>(*this), [](Responder& each) { return as<ScrollViewPage>(each); });
}

double ScrollView::titleCollapseDistance() const {
    auto page = containingPage();
    return page ? page->titleCollapseDistance(*this) : 0;
}

EdgeInsets ScrollView::edgesUnderBars() const {
    if (!isScrollEnabled_ || insetAdjustment_ == InsetAdjustment::never) return {};
    auto page = containingPage();
    if (!page || !page->keepsClearOfBars(*this)) return {};

    const View* around = superview();
    for (const View* view = around; view; view = view->superview()) {
        if (dynamic_cast<const ScrollView*>(view) && view->superview()) around = view->superview();
    }
    EdgeInsets edges = around->edgesCovering(convertRect(bounds(), this, around));
    return controller() ? edges + controller()->barInsets() : edges;
}

// The bars that cover this list may also cover lists inside it.
void ScrollView::safeAreaInsetsDidChange() {
    updateSystemInset();
    updateSystemInsetsIn(*this);
}

void ScrollView::updateSystemInsetsIn(const View& view) {
    for (const auto& subview : std::vector(view.subviews())) {
        if (auto list = as<ScrollView>(subview)) list->updateSystemInset();
        updateSystemInsetsIn(*subview);
    }
}

void ScrollView::didMoveToWindow() {
    updateSystemInset();
    if (!window()) endScrollTest();
}

void ScrollView::layoutSubviews() {
    updateSystemInset();
    returnToContent();
    if (refreshControl_) refreshControl_->placeAbove(*this);
    motion_->layOutIndicators();
}

}  // namespace ui
