#include "platform/lists/ScrollView.h"

#include <algorithm>
#include <cmath>

namespace ui {

struct ScrollView::Motion {};

ScrollView::ScrollView(const Rect& frame) : View(frame), motion_(std::make_unique<Motion>()) {
    View::setClipsToBounds(true);
}

ScrollView::~ScrollView() = default;

// Offset. It moves for users, code and animations; the view itself corrects it only at rest at the top, when an inset
// changes there.

void ScrollView::setContentOffset(Point offset, bool animated) { setBounds({offset, bounds().size()}); }

void ScrollView::moveContentBy(Point way) { setBounds({contentOffset() + way, bounds().size()}); }

bool ScrollView::isMoving() const { return false; }

void ScrollView::setBounds(const Rect& bounds) {
    Rect before = this->bounds();
    if (bounds == before) return;
    View::setBounds(bounds);
    boundsDidChange();
    if (bounds.origin() == before.origin()) return;
    setNeedsLayout();
    if (auto delegate = delegate_.lock()) delegate->didScroll(*this);
}

Rect ScrollView::offsetRange() const {
    EdgeInsets insets = effectiveContentInset();
    Size content = contentSize(), visible = bounds().size();
    double x = -insets.left, y = restingTop();
    return {x, y, std::max(content.width + insets.right - visible.width - x, 0.0),
            std::max(content.height + insets.bottom - visible.height - y, 0.0)};
}

Point ScrollView::withinRange(Point offset) const {
    Rect range = offsetRange();
    return {std::clamp(offset.x, range.x, range.maxX()), std::clamp(offset.y, range.y, range.maxY())};
}

// Content and insets.

void ScrollView::setContentSize(Size size) {
    if (size == contentSize_) return;
    contentSize_ = size;
    invalidateIntrinsicContentSize();
}

void ScrollView::setContentInset(const EdgeInsets& inset) {
    changeInsets([&] { contentInset_ = inset; });
}

void ScrollView::setScrollIndicatorInsets(const EdgeInsets& insets) { scrollIndicatorInsets_ = insets; }

EdgeInsets ScrollView::effectiveContentInset() const {
    const EdgeInsets &own = contentInset_, &system = systemInset_;
    return {own.top + system.top, own.left + system.left, own.bottom + system.bottom, own.right + system.right};
}

double ScrollView::restingTop() const { return -(effectiveContentInset().top + refreshingInset_); }

void ScrollView::changeInsets(const std::function<void()>& change) {
    constexpr double tolerance = 0.001;
    bool wasAtTop = !isMoving() && std::abs(contentOffset().y - restingTop()) < tolerance;
    double top = restingTop();
    change();
    if (wasAtTop && restingTop() != top) setBounds({{contentOffset().x, restingTop()}, bounds().size()});
}

// What bars cover. Lists hosted in rows scroll with the page around them, which has made room already.

void ScrollView::setScrollEnabled(bool enabled) {
    isScrollEnabled_ = enabled;
    updateSystemInset();
}

void ScrollView::setInsetAdjustment(InsetAdjustment adjustment) {
    insetAdjustment_ = adjustment;
    updateSystemInset();
}

void ScrollView::updateSystemInset() {
    EdgeInsets inset = edgesUnderBars();
    if (inset == systemInset_) return;
    changeInsets([&] { systemInset_ = inset; });
}

EdgeInsets ScrollView::edgesUnderBars() const {
    if (!isScrollEnabled_ || insetAdjustment_ == InsetAdjustment::never || !superview()) return {};
    auto page = firstInChain(const_cast<ScrollView&>(*this), [](Responder& each) { return as<ScrollViewPage>(each); });
    if (!page || !page->keepsClearOfBars(*this)) return {};

    const View* around = superview();
    for (const View* view = around; view; view = view->superview()) {
        if (dynamic_cast<const ScrollView*>(view) && view->superview()) around = view->superview();
    }
    return around->edgesCovering(convertRect(bounds(), this, around));
}

void ScrollView::safeAreaInsetsDidChange() { updateSystemInset(); }

void ScrollView::didMoveToWindow() { updateSystemInset(); }

void ScrollView::layoutSubviews() { updateSystemInset(); }

}  // namespace ui
