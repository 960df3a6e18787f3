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

// A rectangle of the screen with subviews.
class View : public Responder, public virtual TraitEnvironment, public LayerOwner {
public:
    explicit View(const Rect& frame = {}, Ref<Layer> layer = {});
    ~View() override;

    Layer& layer() const { return *layer_; }

    // Place. The frame is the box around the transformed bounds.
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

    // Look.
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
    Color tintColor() const;  // without one of its own the superview's, at the top the default
    void setTintColor(std::optional<Color> color);
    static Color defaultTintColor();
    static void setDefaultTintColor(Color color);

    int tag() const;
    void setTag(int tag);
    bool isUserInteractionEnabled() const { return isUserInteractionEnabled_; }
    void setUserInteractionEnabled(bool enabled) { isUserInteractionEnabled_ = enabled; }
    EdgeInsets layoutMargins() const;  // exactly what was set
    void setLayoutMargins(const EdgeInsets& margins);
    virtual std::optional<std::string> accessibilityLabel() const;
    void setAccessibilityLabel(std::optional<std::string> label);

    // Traits.
    TraitCollection traitCollection() const override;
    virtual LayoutDirection layoutDirectionOverride() const;
    virtual void setLayoutDirectionOverride(LayoutDirection direction);
    LayoutDirection layoutDirection() const;

    // Tree, back to front.
    View* superview() const { return superview_; }
    ViewController* controller() const;  // whose root view this is
    const std::vector<Ref<View>>& subviews() const { return subviews_; }
    Window* window() const;
    bool isDescendantOf(const View& view) const;  // itself included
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

    // Layout. Marking is all that setters do; the pass comes later, parents first.
    void setNeedsLayout();
    bool needsLayout() const { return needsLayout_; }
    void layoutIfNeeded() override;  // this view and what is in it, never those around it
    virtual void layoutSubviews() {}
    virtual Size sizeThatFits(Size available);
    void sizeToFit();
    virtual Size intrinsicContentSize();
    void invalidateIntrinsicContentSize();  // marks the superview, unless that is just laying out

    virtual double firstBaselineFromTop();
    virtual double lastBaselineFromBottom();
    virtual double lastBaselineMaxY();

    // Space that nothing covers, and a width that reads well.
    EdgeInsets safeAreaInsets() const;
    Rect safeAreaFrame() const;
    EdgeInsets edgesCovering(const Rect& frame) const;  // how far its unsafe edges reach into a subview's frame
    Rect readableFrame() const;

    // Touch.
    virtual View* hitTest(Point point);
    virtual bool pointInside(Point point);
    virtual bool keepsTaps() const { return false; }  // a tap that begins here is not for recognisers further out
    virtual bool wheelMoved(Point) { return false; }  // by this much, as a finger would; true: it went along
    virtual bool gestureShouldBegin(GestureRecognizer&) { return true; }
    virtual bool absorbsDoubleTaps() const { return false; }  // as what buys or deletes does; see Control
    void addGestureRecognizer(Ref<GestureRecognizer> recognizer);
    void removeGestureRecognizer(GestureRecognizer& recognizer);
    const std::vector<Ref<GestureRecognizer>>& gestureRecognizers() const;

    // Drawing.
    void setNeedsDisplay();
    virtual void draw(Canvas& canvas);
    void render(Canvas& canvas, const Rect& rect);  // with its subviews, laid out first, fitted to the rectangle
    Ref<View> snapshot();                           // its present look and size; none for an empty view

    Responder* nextResponder() override;
    std::string description() const override;

protected:
    void drawLayer(Canvas& canvas) override { draw(canvas); }
    virtual bool sharesSafeArea() const { return true; }  // false: nothing covers its subviews, since they scroll

private:
    friend class ViewController;
    friend class Window;
    struct Extras;  // what few views have: controller, tint, margins, safe area, recognisers, tag, label

    Extras& extras();

    void insert(Ref<View> view, const View* inFront);
    void moveTo(View* superview, const View* inFront);
    void link(const Ref<View>& view, const View* inFront);
    void unlink(const Ref<View>& view);
    template <class Visit>
    void visitTree(const Visit& visit);
    void tellWindow();
    void endTypingInside();
    void dropGestureRecognizers();

    void setController(ViewController* controller);
    bool isOnScreen() const override;

    void resizeWith(Size before, Size after);
    void inheritTraits(const TraitCollection& surroundings);
    void tellPagesOfWindow();
    void takeTraits(const TraitCollection& traits);
    void tellTint();
    void changeSafeArea(const EdgeInsets& insets);
    void updateSafeArea();

    bool holdsMark() const { return needsLayout_ || holdsMarkedView_; }
    void markFromBelow();
    static bool layOut(std::span<const Ref<View>> views);
    void lay();

    Ref<Layer> layer_;
    View* superview_ = nullptr;
    Window* toldWindow_ = nullptr;  // the one that didMoveToWindow last told of
    std::vector<Ref<View>> subviews_;
    TraitCollection traits_;
    std::optional<Color> toldTint_;  // none before it first enters a window
    std::unique_ptr<Extras> extras_;
    Autoresizing autoresizing_;
    bool isWindow_ = false;
    bool isUserInteractionEnabled_ = true;
    bool needsLayout_ = true;
    bool holdsMarkedView_ = false;  // somewhere below; runs up to the window with every mark
    bool isLayingOut_ = false;
};

// Between the coordinates of two views; none is the window. Unrelated trees both count as one.
Point convertPoint(Point point, const View* from, const View* to);
Rect convertRect(const Rect& rect, const View* from, const View* to);

}  // namespace ui
