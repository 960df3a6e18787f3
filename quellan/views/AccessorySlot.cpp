#include "quellan/views/AccessorySlot.h"

#include "platform/controls/Button.h"

namespace quellan {

void AccessorySlot::setView(Ref<ui::View> view) {
    if (auto button = ui::as<ui::Button>(view_)) button->removeTarget(&holder_, ui::ControlEvent::touchUpInside);
    // Others may have taken it over.
    if (view_ && view_->superview() == &holder_) view_->removeFromSuperview();
    view_ = std::move(view);
    if (!view_) return;
    if (auto button = ui::as<ui::Button>(view_)) {
        button->addTarget(holder_, ui::ControlEvent::touchUpInside, [this](ui::Control&) {
            if (auto action = action_) action();
        });
    }
    holder_.addSubview(view_);
}

ui::Size AccessorySlot::fittingSize(ui::Size available) const {
    if (!isShown()) return {};
    ui::Size size = view_->sizeThatFits(available);
    return {std::clamp(available.width, 0.0, size.width), size.height};
}

void AccessorySlot::place(double right, double baseline, ui::Size size) {
    if (!view_) return;
    double belowBaseline = isShown() ? view_->lastBaselineFromBottom() : 0;
    view_->setFrame({right - size.width, baseline - size.height + belowBaseline, size.width, size.height});
}

}  // namespace quellan
