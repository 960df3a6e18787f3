#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// Lays out its visible subviews in a row or column.
class StackView : public ui::View {
public:
    enum class Axis { horizontal, vertical };
    enum class Alignment {  // across the axis
        fill,
        leading,  // top in columns
        center,
        trailing,     // bottom in columns
        lastBaseline  // rows only: aligns all last baselines with the bottom edge
    };
    enum class Distribution { none, equalSpacing };  // equalSpacing: fills the whole stack

    explicit StackView(const ui::Rect& frame = {}) : View(frame) {}
    StackView(Axis axis, Alignment alignment, double spacing) : axis_(axis), alignment_(alignment), spacing_(spacing) {}

    Axis axis() const { return axis_; }
    void setAxis(Axis axis) { change(axis_, axis); }
    Alignment alignment() const { return alignment_; }
    void setAlignment(Alignment alignment) { change(alignment_, alignment); }
    double spacing() const { return spacing_; }
    void setSpacing(double spacing) { change(spacing_, spacing); }
    Distribution distribution() const { return distribution_; }
    void setDistribution(Distribution distribution) { change(distribution_, distribution); }

    std::vector<Ref<ui::View>> nonHiddenSubviews() const;

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    template <class T>
    void change(T& field, T value) {
        field = value;
        setNeedsLayout();
    }

    double along(ui::Size size) const { return axis_ == Axis::horizontal ? size.width : size.height; }
    ui::Size fittingSize(ui::View& view, ui::Size available) const;
    double gap(double room, size_t count) const;
    ui::Rect place(ui::View& view, double position) const;

    Axis axis_ = Axis::horizontal;
    Alignment alignment_ = Alignment::fill;
    double spacing_ = 0;
    Distribution distribution_ = Distribution::none;
};

}  // namespace quellan
