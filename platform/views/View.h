#pragma once

#include <initializer_list>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "platform/layers/Layer.h"
#include "platform/views/Responder.h"
#include "platform/views/Traits.h"

namespace ui {

class GestureRecognizer;
class ViewController;
class Window;

struct Autoresizing {
    bool flexibleWidth = false, flexibleHeight = false;

    bool operator==(const Autoresizing&) const = default;
};

// A rectangle on the screen that can draw, contain subviews and handle touches.
class View : public Responder, public virtual TraitEnvironment, public LayerOwner {
public:
    explicit View(const Rect& frame = {}, Ref<Layer> layer = {});
    ~View() override;

    Layer& layer() const { return *layer_; }

    // Geometry. The frame is the bounding box of the transformed bounds, in the superview's coordinates.
    virtual Rect frame() const;
    virtual void setFrame(const Rect& frame);
    virtual Rect bounds() const;
    virtual void setBounds(const Rect& bounds);
    Point center() const;
    void setCenter(Point center);
    Transform transform() const;
    void setTransform(const Transform& transform);
    Autoresizing autoresizing() const { return autoresizing_; }
    void setAutoresizing(Autoresizing autoresizing) { autoresizing_ = autoresizing; }

    // Appearance.
    virtual bool isHidden() const;
    virtual void setHidden(bool hidden);
    virtual double alpha() const;
    virtual void setAlpha(double alpha);
    virtual std::optional<Color> backgroundColor() const;
    virtual void setBackgroundColor(std::optional<Color> color);
    virtual bool clipsToBounds() const;
    virtual void setClipsToBounds(bool clips);
    ContentMode contentMode() const;
    void setContentMode(ContentMode mode);
    double cornerRadius() const;
    void setCornerRadius(double radius);
    double continuousCornerRadius() const;
    void setContinuousCornerRadius(double radius);
    Color tintColor() const;  // as set for this view or the nearest superview, else defaultTintColor()
    void setTintColor(std::optional<Color> color);
    static Color defaultTintColor();
    static void setDefaultTintColor(std::optional<Color> color);  // nullopt: the color from setFallbackTintColor()
    static void setFallbackTintColor(Color color);                // for frameworks, since the app's color replaces it

    int tag() const;
    void setTag(int tag);
    bool isUserInteractionEnabled() const { return isUserInteractionEnabled_; }
    void setUserInteractionEnabled(bool enabled) { isUserInteractionEnabled_ = enabled; }
    EdgeInsets layoutMargins() const;  // as set, without the safe area
    void setLayoutMargins(const EdgeInsets& margins);
    virtual std::optional<std::string> accessibilityLabel() const;
    void setAccessibilityLabel(std::optional<std::string> label);

    // Traits.
    TraitCollection traitCollection() const override;
    virtual LayoutDirection layoutDirectionOverride() const;
    virtual void setLayoutDirectionOverride(LayoutDirection direction);
    LayoutDirection layoutDirection() const;

    // Hierarchy. Subviews are in drawing order: the last one is in front.
    View* superview() const { return superview_; }
    ViewController* controller() const;  // the page whose root view this is, else null
    const std::vector<Ref<View>>& subviews() const { return subviews_; }
    Window* window() const;
    bool isDescendantOf(const View& view) const;  // also true for the view itself
    void addSubview(Ref<View> view);
    void addSubviews(std::initializer_list<Ref<View>> views);
    void insertSubview(Ref<View> view, size_t index);
    void insertSubviewAbove(Ref<View> view, const View& sibling);
    void insertSubviewBelow(Ref<View> view, const View& sibling);
    void bringToFront(View& subview);
    void sendToBack(View& subview);
    void removeFromSuperview();

    virtual void willMoveToSuperview(View*) {}
    virtual void didMoveToSuperview() {}
    virtual void willMoveToWindow(Window*) {}
    virtual void didMoveToWindow() {}
    virtual void tintColorDidChange() {}
    virtual void safeAreaInsetsDidChange() {}

    // Layout. Setters only mark views. MainQueue lays out marked views later in the same turn, superviews first.
    void setNeedsLayout();
    bool needsLayout() const { return needsLayout_; }
    void layoutIfNeeded() override;  // lays out this view and its subviews now, but not its superviews
    virtual void layoutSubviews() {}
    virtual Size sizeThatFits(Size available);
    void sizeToFit();
    virtual Size intrinsicContentSize();
    void invalidateIntrinsicContentSize();  // marks the superview, except during its layoutSubviews()

    virtual double firstBaselineFromTop();
    virtual double lastBaselineFromBottom();
    virtual double lastBaselineMaxY();

    // Safe area: not covered by bars or device edges. readableFrame() ignores it: inside the margins, limited in width.
    EdgeInsets safeAreaInsets() const;
    Rect safeAreaFrame() const;
    EdgeInsets edgesCovering(const Rect& frame) const;  // how far the safe area insets overlap a subview's frame
    Rect readableFrame() const;

    // Touches and gestures.
    virtual View* hitTest(Point point);
    virtual bool pointInside(Point point);
    virtual bool interceptsTaps() const { return false; }  // true: tap recognizers of superviews ignore touches here
    virtual bool wheelMoved(Point) { return false; }       // returns true if the view scrolls by this distance
    virtual bool gestureShouldBegin(GestureRecognizer&) { return true; }
    virtual bool absorbsDoubleTaps() const { return false; }  // see Control::absorbsDoubleTaps()
    void addGestureRecognizer(Ref<GestureRecognizer> recognizer);
    void removeGestureRecognizer(GestureRecognizer& recognizer);
    const std::vector<Ref<GestureRecognizer>>& gestureRecognizers() const;

    // Drawing.
    void setNeedsDisplay();
    virtual void draw(Canvas& canvas);
    void render(Canvas& canvas, const Rect& rect);  // lays out and draws the view with its subviews, scaled to `rect`
    Ref<View> snapshot();                           // a static copy; null for a view without size

    Responder* nextResponder() override;
    std::string description() const override;

protected:
    void drawLayer(Canvas& canvas) override { draw(canvas); }
    virtual bool sharesSafeArea() const { return true; }  // false: subviews have no safe area insets, since they scroll

private:
    friend class ViewController;
    friend class Window;
    struct Extras;

    Extras& extras();

    void insert(Ref<View> view, const View* inFront);
    void moveTo(View* superview, const View* inFront);
    void link(const Ref<View>& view, const View* inFront);
    void unlink(const Ref<View>& view);
    template <class Visit>
    void visitTree(const Visit& visit);
    void notifyOfWindow();
    void resignFirstResponderInside();
    void dropGestureRecognizers();

    void setController(ViewController* controller);
    bool isOnScreen() const override;

    void resizeWith(Size before, Size after);
    void inheritTraits(const TraitCollection& surroundings);
    void notifyPagesOfTraits();
    void takeTraits(const TraitCollection& traits);
    void notifyOfTint();
    void changeSafeArea(const EdgeInsets& insets);
    void updateSafeArea();

    bool needsLayoutPass() const { return needsLayout_ || subviewNeedsLayout_; }
    void subviewDidChange();
    static bool layOut(std::span<const Ref<View>> views);
    void layOutMarked();

    Ref<Layer> layer_;
    View* superview_ = nullptr;
    Window* lastWindow_ = nullptr;  // window() at the last call of didMoveToWindow()
    std::vector<Ref<View>> subviews_;
    TraitCollection traits_;
    std::optional<Color> lastTint_;  // tintColor() at the last call of tintColorDidChange(), else nullopt
    std::unique_ptr<Extras> extras_;
    Autoresizing autoresizing_;
    bool isWindow_ = false;
    bool isUserInteractionEnabled_ = true;
    bool needsLayout_ = true;
    bool subviewNeedsLayout_ = false;  // needsLayout() of any view below; see setNeedsLayout()
    bool isLayingOut_ = false;
};

// Convert between the coordinates of two views; null stands for the window. Views in separate hierarchies are converted
// as if their topmost views had the same origin.
Point convertPoint(Point point, const View* from, const View* to);
Rect convertRect(const Rect& rect, const View* from, const View* to);

}  // namespace ui
