#pragma once

#include "platform/controls/NavigationBar.h"
#include "platform/lists/ScrollView.h"
#include "quellan/shelves/UberHeaderView.h"

namespace quellan {

// Scrolls a page's large header along with its list. The header grows while the page is pulled down, and moves off
// screen when the list is scrolled. Meanwhile, the navigation bar changes from transparent to opaque, and its title
// replaces the header's title.
//
// Offsets are 0 when the page is at rest with the whole header visible.
class UberScrollCoordinator : public ui::Object {
public:
    using StatusBarOpacityHandler = std::function<void(double backgroundOpacity, double velocity)>;

    UberScrollCoordinator(Ref<UberHeaderView> headerView, Ref<ui::ScrollView> scrollView);

    // The handler is called on each scroll step, with the opacity of the background behind the status bar.
    void setStatusBarOpacityHandler(StatusBarOpacityHandler handler) { statusBarOpacityHandler_ = std::move(handler); }

    // The bar to update while scrolling, from attach() until resetNavigationBar(), which makes it opaque again.
    Ref<ui::NavigationBar> navigationBar() const { return navigationBar_.lock(); }
    void attach(Weak<ui::NavigationBar> bar);
    void resetNavigationBar();

    void didScroll();
    void willEndDragging(double velocity, ui::Point& target) const;  // snaps to an edge of image or title

    bool updateHeaderWidth();                      // adopts the list's width; returns whether it has changed
    ui::EdgeInsets suggestedContentInset() const;  // reserves space for the header

    double headerOffset() const { return headerOffset(scrollView_->contentOffset()); }
    ui::Rect headerFrame(double offset, double width) const;
    double backgroundOpacity(double offset) const;
    double titleOpacity(double offset) const;

private:
    double systemTopInset() const { return scrollView_->systemInset().top; }
    double headerOffset(ui::Point contentOffset) const;
    double offsetWithoutImage() const;  // offset at which the bar covers the whole image
    std::optional<ui::Color> barTintColor(double backgroundOpacity) const;  // nullopt: the inherited color
    void updateNavigationBar();

    const Ref<UberHeaderView> headerView_;
    const Ref<ui::ScrollView> scrollView_;
    Weak<ui::NavigationBar> navigationBar_;
    StatusBarOpacityHandler statusBarOpacityHandler_;
};

}  // namespace quellan
