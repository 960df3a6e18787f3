#pragma once

#include "platform/controls/NavigationBar.h"
#include "platform/lists/ScrollView.h"
#include "quellan/shelves/UberHeaderView.h"
#include "quellan/theme/RGBAInterpolator.h"

namespace quellan {

// Moves a page's large header along with its list. The header grows while the page is pulled down and slides away as it
// is scrolled up; meanwhile the navigation bar turns from clear to opaque, and its title appears in place of the
// header's.
//
// Offsets count from where the page rests with the whole header in sight.
class UberScrollCoordinator : public ui::Object {
public:
    using StatusBarOpacityHandler = std::function<void(double backgroundOpacity, double velocity)>;

    UberScrollCoordinator(Ref<UberHeaderView> headerView, Ref<ui::ScrollView> scrollView,
                          RGBAInterpolator tintColorInterpolator);

    // Told of every step, with the strength of what stands behind the status bar.
    void setStatusBarOpacityHandler(StatusBarOpacityHandler handler) { statusBarOpacityHandler_ = std::move(handler); }

    // The bar that follows the header, until it is reset to an ordinary one.
    Ref<ui::NavigationBar> navigationBar() const { return navigationBar_.lock(); }
    void attach(Weak<ui::NavigationBar> bar);
    void resetNavigationBar();

    void didScroll();
    void willEndDragging(double velocity, ui::Point& target) const;  // rests at one of the header's edges

    bool widenHeader();                            // to the list's width. True: its title may need another height now
    ui::EdgeInsets suggestedContentInset() const;  // room for the header

    double headerOffset() const { return headerOffset(scrollView_->contentOffset()); }
    ui::Rect headerFrame(double offset, double width) const;
    double backgroundOpacity(double offset) const;
    double titleOpacity(double offset) const;

private:
    double systemTopInset() const { return scrollView_->systemInset().top; }
    double headerOffset(ui::Point contentOffset) const;
    double offsetWithoutImage() const;  // the picture has slid under the bar
    void updateNavigationBar();

    const Ref<UberHeaderView> headerView_;
    const Ref<ui::ScrollView> scrollView_;
    const RGBAInterpolator tintColorInterpolator_;
    Weak<ui::NavigationBar> navigationBar_;
    StatusBarOpacityHandler statusBarOpacityHandler_;
};

}  // namespace quellan
