#include "quellan/views/DividerView.h"

#include <algorithm>

#include "quellan/theme/Dimension.h"

namespace quellan {

namespace {

constexpr double room(DividerView::Style style) {
    switch (style) {
        case DividerView::Style::smallLockup:
            return 16;
        case DividerView::Style::todayCardList:
            return 5;
        case DividerView::Style::regular:
            return 30;
        case DividerView::Style::dividerOnly:
            break;
    }
    return 0;
}

constexpr double leftInset(DividerView::Style style) {
    switch (style) {
        case DividerView::Style::smallLockup:
            return 70;
        case DividerView::Style::todayCardList:
            return 62;
        case DividerView::Style::regular:
        case DividerView::Style::dividerOnly:
            break;
    }
    return 0;
}

}  // namespace

constinit const ui::CellClass DividerView::cellClass{"DividerView", ui::makeCell<DividerView>};

double DividerView::height(Style style, const ui::TraitCollection& traits) {
    return Dimension{room(style), ui::TextStyle::body}.value(traits) + hairline(traits);
}

DividerView::DividerView() : separatorView_(make<SeparatorView>()) { addSubview(separatorView_); }

void DividerView::setStyle(Style style) {
    style_ = style;
    separatorInset_.left = leftInset(style);
    setNeedsLayout();
}

void DividerView::setSeparatorInset(const ui::EdgeInsets& inset) {
    separatorInset_ = inset;
    setNeedsLayout();
}

ui::Size DividerView::sizeThatFits(ui::Size available) { return {available.width, height(style_, traitCollection())}; }

void DividerView::layoutSubviews() {
    double thickness = std::min(hairline(traitCollection()), bounds().height);
    double width = bounds().width - separatorInset_.left - separatorInset_.right;
    separatorView_->setFrame({bounds().x + separatorInset_.left, bounds().midY() - thickness / 2, width, thickness});
}

}  // namespace quellan
