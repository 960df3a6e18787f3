#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// The place for one view at the end of a header or row. If that is a button, a tap on it runs the action.
class AccessorySlot {
public:
    explicit AccessorySlot(ui::View& holder) : holder_(holder) {}  // which is what the slot is a part of
    AccessorySlot(const AccessorySlot&) = delete;
    AccessorySlot& operator=(const AccessorySlot&) = delete;

    const Ref<ui::View>& view() const { return view_; }
    void setView(Ref<ui::View> view);  // becomes a subview of the holder, in place of the former one
    const std::function<void()>& action() const { return action_; }
    void setAction(std::function<void()> action) { action_ = std::move(action); }

    bool isShown() const { return view_ && !view_->isHidden(); }
    ui::Size fittingSize(ui::Size available) const;  // nothing while it is hidden

    // Its text stands on the same line as the title's.
    void place(double right, double baseline, ui::Size size);

private:
    ui::View& holder_;
    Ref<ui::View> view_;
    std::function<void()> action_;
};

}  // namespace quellan
