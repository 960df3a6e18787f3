#pragma once

#include <optional>

#include "quellan/views/DividerView.h"

namespace quellan {

// Adds a divider to a cell while a style is set.
class DividerSlot {
public:
    explicit DividerSlot(ui::View& owner) : DividerSlot(owner, owner) {}
    DividerSlot(ui::View& owner, ui::View& holder) : owner_(owner), holder_(holder) {}  // a cell and its content view
    DividerSlot(const DividerSlot&) = delete;
    DividerSlot& operator=(const DividerSlot&) = delete;

    std::optional<DividerView::Style> style() const;
    void setStyle(std::optional<DividerView::Style> style);
    const Ref<DividerView>& view() const { return view_; }

    ui::Rect layOut(const ui::Rect& area);       // places the divider at the bottom and returns the area above it
    ui::Rect layOutAtTop(const ui::Rect& area);  // places the divider at the top and returns the area below it

private:
    double height() const;

    ui::View& owner_;
    ui::View& holder_;
    Ref<DividerView> view_;
};

}  // namespace quellan
