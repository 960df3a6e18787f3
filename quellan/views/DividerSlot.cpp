#include "quellan/views/DividerSlot.h"

namespace quellan {

std::optional<DividerView::Style> DividerSlot::style() const {
    return view_ ? std::optional(view_->style()) : std::nullopt;
}

void DividerSlot::setStyle(std::optional<DividerView::Style> style) {
    if (this->style() == style) return;
    owner_.setNeedsLayout();
    if (!style) {
        view_->removeFromSuperview();
        view_ = nullptr;
        return;
    }
    if (!view_) {
        view_ = make<DividerView>();
        holder_.addSubview(view_);
    }
    view_->setStyle(*style);
}

double DividerSlot::height() const { return DividerView::height(view_->style(), view_->traitCollection()); }

ui::Rect DividerSlot::layOut(const ui::Rect& area) {
    if (!view_) return area;
    view_->setFrame({area.x, area.maxY() - height(), area.width, height()});
    return area.inset({0, 0, height(), 0});
}

ui::Rect DividerSlot::layOutAtTop(const ui::Rect& area) {
    if (!view_) return area;
    view_->setFrame({area.x, area.y, area.width, height()});
    return area.inset({height(), 0, 0, 0});
}

}  // namespace quellan
