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
    if (animated && animationsEnabled()) return motion_->moveTo(offset);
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

// The number of the page survives a new width.
double ScrollView::offsetOfPage(double newWidth) const {
    double width = bounds().width, left = effectiveContentInset().left;
    if (width == newWidth || width <= 0) return contentOffset().x;
    return std::round((motion_->destination().x + left) / width) * newWidth - left;
}

void ScrollView::moveContentBy(Point way) { motion_->shift(way); }

Rect ScrollView::offsetRange() const {
    EdgeInsets insets = effectiveContentInset();
    Size content = contentSize(), visible = bounds().size();
    double x = -insets.left, y = restingTop();
    double end = content.height + insets.bottom - visible.height;
    if (hasMoreThanFits()) end = std::max(end, wayOfTitle() - insets.top);  // or the title would hide its first row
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

// A list that is scrolled to its end and becomes larger has less to scroll, too, and so has one that bars no longer
// cover. What is new above its start does not make up for that.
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
bool ScrollView::isMoving() const { return motion_->isDragging() || motion_->isUnderWay(); }
Point ScrollView::velocity() const { return motion_->velocity(); }
PanGestureRecognizer& ScrollView::panGestureRecognizer() const { return motion_->pan(); }

bool ScrollView::wheelMoved(Point way) {
    return isScrollEnabled_ && motion_->turnWheel(convertPoint(way, nullptr, this) - convertPoint({}, nullptr, this));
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

// A list that rests at its top, or is on its way there, stays with it. So does one that the new top comes down past:
// there would be a gap above its content.
void ScrollView::changeInsets(const std::function<void()>& change) {
    constexpr double tolerance = 0.001;
    Point destination = motion_->destination();
    double way = destination.y - restingTop();
    EdgeInsets former = effectiveContentInset();
    change();
    if (effectiveContentInset() != former) setNeedsLayout();  // there may be less to scroll
    Point top{destination.x, restingTop()};
    bool staysAtTop = std::abs(way) < tolerance;
    bool isPassed = way > 0 && destination.y < top.y;
    if (isDragging() || !(staysAtTop || isPassed) || top == destination) return;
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

// The list leaves the room that it had made for the control.
void ScrollView::setRefreshingInset(double inset) {
    refreshingInset_ = inset;
    Point destination = motion_->destination();
    if (!isDragging() && destination.y < restingTop()) setContentOffset({destination.x, restingTop()}, true);
}

// What bars cover. Lists hosted in rows scroll with the page around them, which has made room already.

void ScrollView::setScrollEnabled(bool enabled) {
    isScrollEnabled_ = enabled;
    motion_->pan().setEnabled(enabled);
    updateSystemInset();
}

void ScrollView::setInsetAdjustment(InsetAdjustment adjustment) {
    insetAdjustment_ = adjustment;
    updateSystemInset();
}

// A page that is away comes back as it was.
void ScrollView::updateSystemInset() {
    if (!superview()) return;
    EdgeInsets inset = edgesUnderBars();
    if (inset == systemInset_) return;
    changeInsets([&] { systemInset_ = inset; });
}

Ref<ScrollViewPage> ScrollView::pageAround() const {
    return firstInChain(const_cast<ScrollView&>(*this), [](Responder& each) { return as<ScrollViewPage>(each); });
}

double ScrollView::wayOfTitle() const {
    auto page = pageAround();
    return page ? page->wayOfTitleOver(*this) : 0;
}

EdgeInsets ScrollView::edgesUnderBars() const {
    if (!isScrollEnabled_ || insetAdjustment_ == InsetAdjustment::never) return {};
    auto page = pageAround();
    if (!page || !page->keepsClearOfBars(*this)) return {};

    const View* around = superview();
    for (const View* view = around; view; view = view->superview()) {
        if (dynamic_cast<const ScrollView*>(view) && view->superview()) around = view->superview();
    }
    EdgeInsets edges = around->edgesCovering(convertRect(bounds(), this, around));
    return controller() ? edges + controller()->barInsets() : edges;
}

// Bars over this list may cover those within it.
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
    if (refreshControl_) refreshControl_->standAbove(*this);
    motion_->layOutIndicators();
}

}  // namespace ui
