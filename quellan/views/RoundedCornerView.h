#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

class BorderView;

enum class CornerStyle { continuous, arc };  // arc: a quarter of a circle

struct Corner {
    double radius = 0;
    CornerStyle style = CornerStyle::arc;

    bool operator==(const Corner&) const = default;
};

// Base of views with rounded corners, which clip their content, and an optional border.
class RoundedCornerView : public ui::View {
public:
    explicit RoundedCornerView(const ui::Rect& frame = {});

    const Corner& corner() const { return corner_; }
    virtual void setCorner(double radius, CornerStyle style);
    ui::Corners roundedCorners() const { return layer().maskedCorners(); }
    virtual void setRoundedCorners(ui::Corners corners);

    ui::Color borderColor() const { return borderColor_; }
    void setBorderColor(ui::Color color);
    double borderWidth() const { return borderWidth_; }
    void setBorderWidth(double width);
    BorderView* borderView() const { return borderView_.get(); }  // null unless the border has a width

    void layoutSubviews() override;

protected:
    void storeCorner(double radius, CornerStyle style);  // rounds only the border

private:
    void updateBorder();

    Corner corner_;
    Ref<BorderView> borderView_;
    ui::Color borderColor_ = ui::Color::clear();
    double borderWidth_ = 0;
};

bool roundCorners(ui::View& view, double radius, CornerStyle style);  // returns whether the radius is above 0

void fillSuperview(ui::View& view);  // sets frame and autoresizing

}  // namespace quellan
