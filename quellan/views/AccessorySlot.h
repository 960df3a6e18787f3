#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// The place for one view at the end of a header or row. If that is a button, a tap on it runs the action.
class AccessorySlot {
public:
    static constexpr double margin = 16;  // between it and the title

    explicit AccessorySlot(ui::View& holder) : holder_(holder) {}  // which is what the slot is a part of
    AccessorySlot(const AccessorySlot&) = delete;
    AccessorySlot& operator=(const AccessorySlot&) = delete;

    const Ref<ui::View>& view() const { return view_; }
    void setView(Ref<ui::View> view);  // becomes a subview of the holder, in place of the former one
    const std::function<void()>& action() const { return action_; }
    void setAction(std::function<void()> action) { action_ = std::move(action); }

    bool isShown() const { return view_ && !view_->isHidden(); }
    // Nothing while it is hidden. Half of the room is the title's if it needs that much.
    ui::Size fittingSize(ui::Size available, ui::View& title) const;
    static double fittingWidth(double wanted, double available, double titleWidth);

    // At the end of the line, in reading direction. Its text stands on the same baseline as the title's.
    void place(const ui::Rect& line, double baseline, ui::Size size);
    ui::Rect roomBeside(const ui::Rect& line, ui::Size size) const;  // for the title

private:
    ui::View& holder_;
    Ref<ui::View> view_;
    std::function<void()> action_;
};

}  // namespace quellan
