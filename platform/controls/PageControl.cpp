/*
 * Draws the dots and turns taps into page changes. The setters keep currentPage_ within the
 * existing pages and request a redraw. Only a tap sends valueChanged; setting the page in code
 * doesn't.
 */
#include "platform/controls/PageControl.h"

#include "platform/graphics/Canvas.h"
#include "platform/graphics/Pixels.h"
#include "platform/input/Touch.h"

namespace ui {

namespace {

constexpr double dotSize = 7;
constexpr double dotStep = 16;
constexpr double height = 28;

}  // namespace

PageControl::PageControl() { setContentMode(ContentMode::redraw); }

void PageControl::setNumberOfPages(int pages) {
    numberOfPages_ = std::max(pages, 0);
    // Clamps again, since there may be fewer pages now: going from 5 to 3 moves page 4 to 2.
    setCurrentPage(currentPage_);
    setNeedsDisplay();
}

void PageControl::setCurrentPage(int page) {
    // Without pages the upper bound is 0, not -1.
    int kept = std::clamp(page, 0, std::max(numberOfPages_ - 1, 0));
    if (kept == currentPage_) return;
    currentPage_ = kept;
    setNeedsDisplay();
}

void PageControl::setDotColor(Color color) {
    dotColor_ = color;
    setNeedsDisplay();
}

void PageControl::setCurrentDotColor(Color color) {
    currentDotColor_ = color;
    setNeedsDisplay();
}

Size PageControl::sizeThatFits(Size) { return {numberOfPages_ * dotStep, height}; }

Size PageControl::intrinsicContentSize() { return sizeThatFits({unlimited, unlimited}); }

void PageControl::draw(Canvas& canvas) {
    if (numberOfPages_ == 0) return;
    Rect area = bounds();
    double step = std::min(dotStep, area.width / numberOfPages_);  // many dots get closer to each other
    // 20 pages in a width of 100 give a step of 5 and dots of 3.75, so gaps remain.
    double size = std::min(dotSize, step * 0.75);
    // Centers the row: 3 dots take 2 * 16 + 7 = 39, so in a width of 48 the first starts at 4.5.
    double first = area.midX() - ((numberOfPages_ - 1) * step + size) / 2;
    for (int page = 0; page < numberOfPages_; ++page) {
        Rect dot{first + page * step, area.midY() - size / 2, size, size};
        canvas.setFillColor(page == currentPage_ ? currentDotColor_ : dotColor_);
        canvas.fillEllipse(mirrored(dot, area, layoutDirection()));
    }
}

void PageControl::endTracking(Touch* touch) {
    if (!touch || !pointInside(touch->location(this))) return;
    // The comparison with the direction swaps the halves from right to left.
    bool isForward =
        (touch->location(this).x >= bounds().midX()) == (layoutDirection() != LayoutDirection::rightToLeft);
    int before = currentPage_;
    setCurrentPage(before + (isForward ? 1 : -1));
    // A forward tap on the last page is clamped and sends nothing.
    if (currentPage_ != before) sendEvent(ControlEvent::valueChanged);
}

}  // namespace ui
