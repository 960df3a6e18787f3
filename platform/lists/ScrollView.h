#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "platform/views/View.h"

namespace ui {

class PanGestureRecognizer;
class RefreshControl;
class ScrollView;

// During a drag and the following deceleration, these functions are called in this order.
class ScrollViewDelegate {
public:
    virtual ~ScrollViewDelegate() = default;

    virtual void willBeginDragging(ScrollView& view) {}
    virtual void didScroll(ScrollView& view) {}  // at every change of the offset, also without a drag
    virtual void willEndDragging(ScrollView& view, Point velocity, Point& target) {}  // may change the target offset
    virtual void didEndDragging(ScrollView& view, bool willDecelerate) {}
    virtual void willBeginDecelerating(ScrollView& view) {}
    virtual void didEndDecelerating(ScrollView& view) {}
};

enum class DecelerationRate { normal, fast };
enum class InsetAdjustment { automatic, never };
enum class KeyboardDismissMode { none, interactive };

// Implemented by pages. A scroll view finds its page up the responder chain.
class ScrollViewPage {
public:
    virtual ~ScrollViewPage() = default;

    // Whether the list's insets include the page's bars: true for the page's main list, unless the page sets the insets
    // itself. The page must call setNeedsLayout() on the list when this changes.
    virtual bool keepsClearOfBars(const ScrollView& list) const = 0;

    // The distance that the list scrolls until the large title above it has collapsed; 0 without a large title.
    virtual double titleCollapseDistance(const ScrollView& list) const { return 0; }
};

// A view whose content can be scrolled by finger, wheel and code. The origin of its bounds is the offset.
class ScrollView : public View {
public:
    static constexpr std::string_view didEndScrollTest = "ScrollView.didEndScrollTest";  // posted with name, frameTimes

    explicit ScrollView(const Rect& frame = {});
    ~ScrollView() override;

    Point contentOffset() const { return bounds().origin(); }
    virtual void setContentOffset(Point offset, bool animated = false);  // not clamped to offsetRange()
    Rect offsetRange() const;               // the offsets at which the list can rest, from the lowest to the highest
    Point withinRange(Point offset) const;  // clamps the offset to offsetRange()
    bool hasMoreThanFits() const;           // whether the content is higher than the room between the insets
    virtual Size contentSize() const { return contentSize_; }
    virtual void setContentSize(Size size);
    EdgeInsets contentInset() const { return contentInset_; }
    void setContentInset(const EdgeInsets& inset);
    EdgeInsets scrollIndicatorInsets() const { return scrollIndicatorInsets_; }
    void setScrollIndicatorInsets(const EdgeInsets& insets);
    EdgeInsets systemInset() const { return systemInset_; }  // covered by bars and the device's edges
    EdgeInsets effectiveContentInset() const;                // contentInset() plus systemInset()
    double titleCollapseDistance() const;                    // see ScrollViewPage::titleCollapseDistance()

    bool isScrollEnabled() const { return isScrollEnabled_; }
    void setScrollEnabled(bool enabled);
    bool bounces() const { return bounces_; }
    void setBounces(bool bounces) { bounces_ = bounces; }
    bool alwaysBounceVertical() const { return alwaysBounceVertical_; }
    void setAlwaysBounceVertical(bool bounces) { alwaysBounceVertical_ = bounces; }
    bool alwaysBounceHorizontal() const { return alwaysBounceHorizontal_; }
    void setAlwaysBounceHorizontal(bool bounces) { alwaysBounceHorizontal_ = bounces; }
    bool showsVerticalIndicator() const { return showsVerticalIndicator_; }
    void setShowsVerticalIndicator(bool shows) { showsVerticalIndicator_ = shows; }
    bool showsHorizontalIndicator() const { return showsHorizontalIndicator_; }
    void setShowsHorizontalIndicator(bool shows) { showsHorizontalIndicator_ = shows; }
    virtual bool isPagingEnabled() const { return isPagingEnabled_; }  // a page is as wide as the bounds
    virtual void setPagingEnabled(bool enabled) { isPagingEnabled_ = enabled; }
    DecelerationRate decelerationRate() const { return decelerationRate_; }
    void setDecelerationRate(DecelerationRate rate) { decelerationRate_ = rate; }
    InsetAdjustment insetAdjustment() const { return insetAdjustment_; }
    void setInsetAdjustment(InsetAdjustment adjustment);
    KeyboardDismissMode keyboardDismissMode() const { return keyboardDismissMode_; }
    void setKeyboardDismissMode(KeyboardDismissMode mode) { keyboardDismissMode_ = mode; }

    bool isTracking() const;
    bool isDragging() const;
    bool isDecelerating() const;
    bool isMoving() const;   // during a drag, deceleration or animated scrolling; afterwards the list is laid out again
    Point velocity() const;  // points per millisecond; positive when the content moves up or left
    PanGestureRecognizer& panGestureRecognizer() const;
    Ref<RefreshControl> refreshControl() const { return refreshControl_; }
    void setRefreshControl(Ref<RefreshControl> control);
    const Weak<ScrollViewDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<ScrollViewDelegate> delegate) { delegate_ = std::move(delegate); }

    // Scrolls down by `length` and back, `delta` points per frame, for `iterations` times. Then posts didEndScrollTest
    // with the milliseconds that each frame took.
    void performScrollTest(std::string name, int iterations, double delta, double length);

    bool wheelMoved(Point delta) override;
    void setBounds(const Rect& bounds) override;
    void layoutSubviews() override;  // call it last in overrides, or views that they add would cover the indicators
    void safeAreaInsetsDidChange() override;
    void didMoveToWindow() override;

    // Touches are not passed on to superviews: a tap in a shelf must not select the row that contains the shelf.
    void touchesBegan(const Touches& touches) override {}
    void touchesMoved(const Touches& touches) override {}
    void touchesEnded(const Touches& touches) override {}
    void touchesCancelled(const Touches& touches) override {}

protected:
    // The offset at which the list comes to rest after a drag. Called before ScrollViewDelegate::willEndDragging().
    virtual Point targetContentOffset(Point proposed, Point velocity) { return proposed; }
    virtual void boundsDidChange() {}  // called after a change of offset or size, before didScroll()

    void moveContentBy(Point distance);  // keeps the visible part in place if content above it has grown by `distance`

    // Clamps the offset of a resting list if its scrollable range has shrunk. Called by layoutSubviews(), and by
    // collection views also before they create cells for the visible part.
    void returnToContent();

    bool sharesSafeArea() const override { return false; }

private:
    class Motion;
    class Test;
    friend class RefreshControl;

    Ref<ScrollViewPage> containingPage() const;
    double restingTop() const;  // the vertical offset of a list that is scrolled to its top
    void setRefreshingInset(double inset);
    double offsetOfPage(double newWidth) const;
    void changeInsets(const std::function<void()>& change);
    EdgeInsets edgesUnderBars() const;
    void updateSystemInset();
    static void updateSystemInsetsIn(const View& view);
    void endScrollTest();

    Size contentSize_;
    EdgeInsets contentInset_, scrollIndicatorInsets_, systemInset_;
    double refreshingInset_ = 0;  // room for a spinning refresh control; not part of effectiveContentInset()
    bool isScrollEnabled_ = true;
    bool bounces_ = true;
    bool alwaysBounceVertical_ = false;
    bool alwaysBounceHorizontal_ = false;
    bool showsVerticalIndicator_ = true;
    bool showsHorizontalIndicator_ = true;
    bool isPagingEnabled_ = false;
    DecelerationRate decelerationRate_ = DecelerationRate::normal;
    InsetAdjustment insetAdjustment_ = InsetAdjustment::automatic;
    KeyboardDismissMode keyboardDismissMode_ = KeyboardDismissMode::none;
    Ref<RefreshControl> refreshControl_;
    Weak<ScrollViewDelegate> delegate_;
    std::optional<Size> hiddenSize_;  // by how much content and end inset exceeded the bounds at the last layout
    bool hasShrunk_ = false;          // whether the scrollable range has shrunk since the offset was last clamped to it
    std::unique_ptr<Motion> motion_;
    std::unique_ptr<Test> test_;
};

}  // namespace ui
