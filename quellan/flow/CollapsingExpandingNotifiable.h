#pragma once

namespace ui {
class SplitViewController;
}

namespace quellan {

// A page in a split view that is notified when the columns collapse into one, and when they expand.
class CollapsingExpandingNotifiable {
public:
    virtual ~CollapsingExpandingNotifiable() = default;

    virtual void didExpand(ui::SplitViewController& split) = 0;
    virtual void didCollapse(ui::SplitViewController& split) = 0;
};

}  // namespace quellan
