#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// Adds an accessory view to the end of a header or row. If the view is a button, a tap on it runs the action.
class AccessorySlot {
public:
    static constexpr double margin = 16;  // between the accessory and the title

    explicit AccessorySlot(ui::View& holder) : holder_(holder) {}  // holder: the view that owns this slot
    AccessorySlot(const AccessorySlot&) = delete;
    AccessorySlot& operator=(const AccessorySlot&) = delete;

    const Ref<ui::View>& view() const { return view_; }
    void setView(Ref<ui::View> view);  // replaces the previous view; null removes it
    const std::function<void()>& action() const { return action_; }
    void setAction(std::function<void()> action) { action_ = std::move(action); }

    bool isShown() const { return view_ && !view_->isHidden(); }
    // Zero while the accessory is hidden. Leaves half of the width to the title if it needs that much.
    ui::Size fittingSize(ui::Size available, ui::View& title) const;
    static double fittingWidth(double wanted, double available, double titleWidth);

    // Places the accessory at the end of the line in reading direction, with its text on the title's baseline.
    void place(const ui::Rect& line, double baseline, ui::Size size);
    ui::Rect areaBeside(const ui::Rect& line, ui::Size size) const;  // the area that is left for the title

private:
    ui::View& holder_;
    Ref<ui::View> view_;
    std::function<void()> action_;
};

}  // namespace quellan
