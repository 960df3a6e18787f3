#pragma once

#include "platform/controls/Control.h"

namespace ui {

class ActivityIndicator;
class ScrollView;

// Pull to refresh: spins from the moment the list is pulled far enough until the page has new content. Where something
// covers the top of the list, the page may put it into a view in front of that.
class RefreshControl : public Control {
public:
    static constexpr double pullDistance = 64;

    RefreshControl();

    Color color() const;  // of the wheel
    void setColor(Color color);
    bool isRefreshing() const { return isRefreshing_; }
    void endRefreshing();  // harmless when idle

    void layoutSubviews() override;

private:
    friend class ScrollView;

    void standAbove(const ScrollView& list);  // its content
    void follow(ScrollView& list);
    void beginRefreshing(ScrollView& list);

    const Ref<ActivityIndicator> indicator_;
    Weak<ScrollView> refreshingList_;
    bool isRefreshing_ = false;
    bool isPulled_ = false;  // far enough, and not back at rest since: one pull refreshes once
};

}  // namespace ui
