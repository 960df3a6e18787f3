#pragma once

#include "platform/controls/Control.h"

namespace ui {

class ActivityIndicator;
class ScrollView;

// Pull to refresh: sends valueChanged when the user has pulled the list down by pullDistance, and spins until
// endRefreshing(). If something covers the top of the list, the page can move the control to a view in front of it.
class RefreshControl : public Control {
public:
    static constexpr double pullDistance = 64;

    RefreshControl();

    Color color() const;  // of the activity indicator
    void setColor(Color color);
    bool isRefreshing() const { return isRefreshing_; }
    void endRefreshing();  // no-op unless isRefreshing()

    void layoutSubviews() override;

private:
    friend class ScrollView;

    void placeAbove(const ScrollView& list);  // above the list's content
    void follow(ScrollView& list);
    void beginRefreshing(ScrollView& list);

    const Ref<ActivityIndicator> indicator_;
    Weak<ScrollView> refreshingList_;
    bool isRefreshing_ = false;
    bool isPulled_ = false;  // from pullDistance until the list is back at its top, so that one pull refreshes once
};

}  // namespace ui
