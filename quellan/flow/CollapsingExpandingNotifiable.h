#pragma once

namespace ui {
class SplitViewController;
}

namespace quellan {

// A page that is told when the columns it stands in fold into one, and when they unfold.
class CollapsingExpandingNotifiable {
public:
    virtual ~CollapsingExpandingNotifiable() = default;

    virtual void didExpand(ui::SplitViewController& split) = 0;
    virtual void didCollapse(ui::SplitViewController& split) = 0;
};

}  // namespace quellan
