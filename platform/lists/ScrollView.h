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

// Calls of a drag come in this order.
class ScrollViewDelegate {
public:
    virtual ~ScrollViewDelegate() = default;

    virtual void willBeginDragging(ScrollView& view) {}
    virtual void didScroll(ScrollView& view) {}  // each step
    virtual void willEndDragging(ScrollView& view, Point velocity, Point& target) {}
    virtual void didEndDragging(ScrollView& view, bool willDecelerate) {}
    virtual void willBeginDecelerating(ScrollView& view) {}
    virtual void didEndDecelerating(ScrollView& view) {}
};

enum class DecelerationRate { normal, fast };
enum class InsetAdjustment { automatic, never };
enum class KeyboardDismissMode { none, interactive };

// The page around a scroll view, found by the responder chain.
class ScrollViewPage {
public:
    virtual ~ScrollViewPage() = default;

    // Whether bars count as insets: only for its main list, and only while it leaves that to the list. When the answer
    // changes, the page marks the list for layout.
    virtual bool keepsClearOfBars(const ScrollView& list) const = 0;

    // How far the list scrolls until a large title above it is gone. None: no title moves with it.
    virtual double wayOfTitleOver(const ScrollView& list) const { return 0; }
};

// A view whose bounds origin is its offset, moved by fingers, wheel and code.
class ScrollView : public View {
public:
    static constexpr std::string_view didEndScrollTest = "ScrollView.didEndScrollTest";  // "name", "frameTimes"

    explicit ScrollView(const Rect& frame = {});
    ~ScrollView() override;

    Point contentOffset() const { return bounds().origin(); }
    virtual void setContentOffset(Point offset, bool animated = false);  // for pages; not what the list does by itself
    Rect offsetRange() const;  // from the lowest to the highest offset at rest
    Point withinRange(Point offset) const;
    bool hasMoreThanFits() const;  // from top to bottom, between the insets
    virtual Size contentSize() const { return contentSize_; }
    virtual void setContentSize(Size size);
    EdgeInsets contentInset() const { return contentInset_; }
    void setContentInset(const EdgeInsets& inset);
    EdgeInsets scrollIndicatorInsets() const { return scrollIndicatorInsets_; }
    void setScrollIndicatorInsets(const EdgeInsets& insets);
    EdgeInsets systemInset() const { return systemInset_; }  // what bars and the device's edges cover
    EdgeInsets effectiveContentInset() const;                // system and own inset
    double wayOfTitle() const;  // how far it scrolls until a large title above it is gone; 0: none moves with it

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
    bool isMoving() const;   // in a drag, after it, or towards an animated offset; a layout pass follows the end
    Point velocity() const;  // points per millisecond; positive when the content moves up or left
    PanGestureRecognizer& panGestureRecognizer() const;
    Ref<RefreshControl> refreshControl() const { return refreshControl_; }
    void setRefreshControl(Ref<RefreshControl> control);
    const Weak<ScrollViewDelegate>& delegate() const { return delegate_; }
    void setDelegate(Weak<ScrollViewDelegate> delegate) { delegate_ = std::move(delegate); }

    // Scrolls `delta` points a frame to `length` and back, as often as said, and posts didEndScrollTest with the time
    // that each frame took.
    void performScrollTest(std::string name, int iterations, double delta, double length);

    bool wheelMoved(Point way) override;
    void setBounds(const Rect& bounds) override;
    void layoutSubviews() override;  // runs last where subclasses add views in it: the indicators stay in front
    void safeAreaInsetsDidChange() override;
    void didMoveToWindow() override;

    // They end here: a tap in a shelf does not also select the row that holds it.
    void touchesBegan(const Touches& touches) override {}
    void touchesMoved(const Touches& touches) override {}
    void touchesEnded(const Touches& touches) override {}
    void touchesCancelled(const Touches& touches) override {}

protected:
    // Where a drag comes to rest, asked before the delegate.
    virtual Point targetContentOffset(Point proposed, Point velocity) { return proposed; }
    virtual void boundsDidChange() {}  // offset or size; before the delegate hears of it

    void moveContentBy(Point way);  // the offset, and a motion under way with it: what is above the visible part grew

    // A list at rest that has less to scroll than before comes back to its content. Every layout ends with this; those
    // that show elements for the visible part begin with it, too.
    void returnToContent();

    bool sharesSafeArea() const override { return false; }

private:
    class Motion;
    class Test;
    friend class RefreshControl;

    Ref<ScrollViewPage> pageAround() const;
    double restingTop() const;  // the offset at rest at the top
    void setRefreshingInset(double inset);
    double offsetOfPage(double newWidth) const;
    void changeInsets(const std::function<void()>& change);
    EdgeInsets edgesUnderBars() const;
    void updateSystemInset();
    static void updateSystemInsetsIn(const View& view);
    void endScrollTest();

    Size contentSize_;
    EdgeInsets contentInset_, scrollIndicatorInsets_, systemInset_;
    double refreshingInset_ = 0;  // the room of a spinning refresh control, in neither own nor system inset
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
    std::optional<Size> hiddenSize_;  // at the last layout: how much larger content and end inset are than the list
    bool hasShrunk_ = false;          // what there is to scroll, since the offset was last within it
    std::unique_ptr<Motion> motion_;
    std::unique_ptr<Test> test_;
};

}  // namespace ui
