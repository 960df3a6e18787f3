/*
 * Arranges visible subviews one after another along an axis and aligns them across it. Both
 * measuring and layout take sizes from fittingSize(), so a subview is limited in the same way in
 * each. Layout runs in two passes: the first sets sizes and sums their lengths, the second uses
 * the remaining room to find the gap and then the positions.
 */
#include "quellan/views/StackView.h"

#include <algorithm>
#include <iterator>

namespace quellan {

std::vector<Ref<ui::View>> StackView::nonHiddenSubviews() const {
    std::vector<Ref<ui::View>> visible;
    std::ranges::copy_if(subviews(), std::back_inserter(visible), [](const auto& view) { return !view->isHidden(); });
    return visible;
}

// Limits a subview's height in a row, and its width in a column, to that of the stack.
ui::Size StackView::fittingSize(ui::View& view, ui::Size available) const {
    ui::Size size = view.sizeThatFits(available);
    // Only the size across the axis is limited; along it, subviews may together exceed the
    // available length.
    if (axis_ == Axis::horizontal) return {size.width, std::min(size.height, available.height)};
    return {std::min(size.width, available.width), size.height};
}

ui::Size StackView::sizeThatFits(ui::Size available) {
    if (subviews().empty()) return {};
    double length = 0, widest = 0, highest = 0;
    bool isFirst = true;
    for (const auto& view : nonHiddenSubviews()) {
        ui::Size size = fittingSize(*view, available);
        if (alignment_ == Alignment::lastBaseline) {
            // Counts only the part above the baseline: a view 20 high with its baseline 4 from the
            // bottom adds 16.
            highest = std::max(highest, size.height - view->lastBaselineFromBottom());
        } else {
            widest = std::max(widest, size.width);
            highest = std::max(highest, size.height);
        }
        length += along(size);
        if (!isFirst && along(size) > 0) length += spacing_;
        isFirst = false;
    }
    // With fill the stack claims all the available space across its axis, whatever its subviews
    // measure.
    bool fills = alignment_ == Alignment::fill;
    if (axis_ == Axis::horizontal) return {length, fills ? available.height : highest};
    return {fills ? available.width : widest, length};
}

void StackView::layoutSubviews() {
    auto views = nonHiddenSubviews();
    double length = 0;
    for (const auto& view : views) {
        // The size must be in place before place() runs, which reads it back from the frame. The
        // origin is provisional.
        view->setFrame({{}, fittingSize(*view, frame().size())});
        length += along(view->frame().size());
    }
    // The room is what remains without any spacing, since gap() decides whether spacing_ applies
    // at all.
    double gap = this->gap(along(frame().size()) - length, views.size());
    double position = 0;
    for (const auto& view : views) {
        view->setFrame(place(*view, position));
        position += along(view->frame().size()) + gap;
    }
}

double StackView::gap(double room, size_t count) const {
    // Views of 20, 30 and 20 in a stack 100 long leave 30, so the two gaps are 15 each. Here
    // spacing_ is ignored, even if it is larger. With a single view, or no room left, it applies
    // again, which also avoids a division by zero.
    bool isSpread = distribution_ == Distribution::equalSpacing && room > 0 && count > 1;
    return isSpread ? room / double(count - 1) : spacing_;
}

// Uses the size that was set before, since the baseline may depend on it.
ui::Rect StackView::place(ui::View& view, double position) const {
    ui::Size size = view.frame().size(), room = bounds().size();
    bool isHorizontal = axis_ == Axis::horizontal;
    double across = isHorizontal ? size.height : size.width;
    double roomAcross = isHorizontal ? room.height : room.width;
    double offset = 0;
    switch (alignment_) {
        case Alignment::fill:
            across = roomAcross;
            break;
        case Alignment::leading:
            break;
        case Alignment::center:
            offset = (roomAcross - across) / 2;
            break;
        case Alignment::trailing:
            offset = roomAcross - across;
            break;
        case Alignment::lastBaseline:
            // In a row 40 high, a view 20 high with its baseline 4 from the bottom starts at 24.
            // Its baseline lands on the bottom edge at 40, and the last 4 extend below the stack.
            // In a column the offset stays 0.
            if (isHorizontal) offset = roomAcross - (across - view.lastBaselineFromBottom());
            break;
    }
    return isHorizontal ? ui::Rect(position, offset, size.width, across)
                        : ui::Rect(offset, position, across, size.height);
}

}  // namespace quellan
