/*
 * Keeps one accessory view in a holder and computes the rectangles for it and for the title.
 * place() and areaBeside() take the size that fittingSize() returns, and both need the same one,
 * or the two rectangles would not match.
 */
#include "quellan/views/AccessorySlot.h"

#include <algorithm>

#include "platform/controls/Button.h"
#include "platform/graphics/Pixels.h"

namespace quellan {

void AccessorySlot::setView(Ref<ui::View> view) {
    if (auto button = ui::as<ui::Button>(view_)) button->removeTarget(&holder_, ui::ControlEvent::touchUpInside);
    // An accessory that was added to another view meanwhile stays there.
    if (view_ && view_->superview() == &holder_) view_->removeFromSuperview();
    view_ = std::move(view);
    if (!view_) return;
    if (auto button = ui::as<ui::Button>(view_)) {
        button->addTarget(holder_, ui::ControlEvent::touchUpInside, [this](ui::Control&) {
            // Copied before the call, because the action may itself call setAction(), which would
            // otherwise destroy the function that is running.
            if (auto action = action_) action();
        });
    }
    holder_.addSubview(view_);
}

ui::Size AccessorySlot::fittingSize(ui::Size available, ui::View& title) const {
    if (!isShown()) return {};
    ui::Size size = view_->sizeThatFits(available);
    if (size.width <= available.width / 2) return size;
    double titleWidth = title.sizeThatFits({ui::unlimited, ui::unlimited}).width;
    return {fittingWidth(size.width, available.width, titleWidth), size.height};
}

double AccessorySlot::fittingWidth(double wanted, double available, double titleWidth) {
    // On a line of 300, a title of 100 leaves max(150, 300 - 16 - 100) = 184, and a title of 200
    // leaves max(150, 84) = 150.
    double room = std::max(available / 2, available - margin - titleWidth);
    return std::clamp(room, 0.0, wanted);
}

void AccessorySlot::place(const ui::Rect& line, double baseline, ui::Size size) {
    if (!view_) return;
    double belowBaseline = isShown() ? view_->lastBaselineFromBottom() : 0;
    ui::Rect frame({line.maxX() - size.width, baseline - size.height + belowBaseline}, size);
    view_->setFrame(ui::mirrored(frame, line, holder_.layoutDirection()));
}

ui::Rect AccessorySlot::areaBeside(const ui::Rect& line, ui::Size size) const {
    if (!isShown()) return line;
    ui::Rect room(line.x, line.y, line.width - size.width - margin, line.height);
    return ui::mirrored(room, line, holder_.layoutDirection());
}

}  // namespace quellan
