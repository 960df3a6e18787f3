#pragma once

#include "platform/controls/Control.h"
#include "platform/lists/TableViewCell.h"

namespace ui {

// The round sign at the start of a row that is being edited: red for removing the row, green for inserting one.
class EditingSign : public Control {
public:
    static constexpr double size = 22;

    EditingSign();

    void setStyle(CellEditingStyle style);

    void draw(Canvas& canvas) override;

private:
    CellEditingStyle style_ = CellEditingStyle::remove;
};

// The handle at the end of a row, three lines by which the user moves the row.
class RowGrip : public View {
public:
    static constexpr double width = 52;

    explicit RowGrip(Weak<TableViewCell> cell);

    void draw(Canvas& canvas) override;

private:
    void follow(const GestureRecognizer& hold);

    Weak<TableViewCell> cell_;
};

// A checkmark in the tint color.
class Checkmark : public View {
public:
    Checkmark();

    Size sizeThatFits(Size available) override;
    void tintColorDidChange() override;
    void draw(Canvas& canvas) override;
};

}  // namespace ui
