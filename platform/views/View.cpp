/*
 * Keeps a view's geometry and appearance in its layer, so the getters read the layer back and
 * there are no copies to keep in step. A new size travels down the tree: setFrame() calls
 * setBounds(), which resizes flexible subviews through resizeWith(), which calls setFrame() one
 * level below. Rarely used values sit in Extras and read as defaults until one is set. Conversion
 * between views multiplies layer transforms along the superview chain.
 */
#include "platform/views/View.h"

#include <sstream>

#include "platform/graphics/Pixels.h"
#include "platform/graphics/Screen.h"
#include "platform/layers/LayerPainter.h"
#include "platform/views/Device.h"
#include "platform/views/ViewExtras.h"

namespace ui {

// Subclasses can pass a layer of their own kind; otherwise the view gets a plain one. The traits
// start as those of a window as wide as the main screen, so they are usable before the view has a
// superview.
View::View(const Rect& frame, Ref<Layer> layer)
    : layer_(layer ? std::move(layer) : make<Layer>()),
      traits_(Device::current().traitsOfWindow(Screen::main().bounds().width)) {
    layer_->setOwner(this);
    // Goes straight to the layer, since a virtual setFrame() would not reach overrides during
    // construction and there are no subviews to resize yet.
    layer_->setFrame(frame);
}

// Allocates on first use. Getters test extras_ instead of calling this, so reading a default costs
// no memory.
View::Extras& View::extras() {
    if (!extras_) extras_ = std::make_unique<Extras>();
    return *extras_;
}

// Geometry.

Rect View::frame() const { return layer_->frame(); }

void View::setFrame(const Rect& frame) {
    // The frame is measured after the transform and the bounds before it: at a scale of 2, a frame
    // 100 wide needs bounds 50 wide.
    Size size = layer_->boundsSizeForFrame(frame.size());
    if (size != layer_->bounds().size()) {
        // Position first: overrides of setBounds() must find the final frame.
        layer_->setPosition(frame.center());
        setBounds({layer_->bounds().origin(), size});
    }
    // Needed for a pure move too, where the branch above is skipped.
    layer_->setFrame(frame);
    updateSafeArea();
}

Rect View::bounds() const { return layer_->bounds(); }

void View::setBounds(const Rect& bounds) {
    Rect before = layer_->bounds();
    if (bounds == before) return;
    layer_->setBounds(bounds);
    // A new origin alone moves the content, as in scrolling. Subviews keep their frames then, so
    // no layout is needed, but their place relative to the safe area can change.
    bool isResized = bounds.size() != before.size();
    if (isResized) {
        setNeedsLayout();
        updateSafeArea();
    }
    if (!isResized && !sharesSafeArea()) return;
    // Overrides called from this loop may add or remove subviews. The copy keeps the iteration
    // valid and the subviews alive, and the check below skips those that have left.
    for (const auto& subview : std::vector(subviews_)) {
        if (subview->superview_ != this) continue;
        if (isResized) subview->resizeWith(before.size(), bounds.size());
        subview->updateSafeArea();
    }
}

// Keeps the distance to the superview's right and lower edges, also if the superview had no size before.
void View::resizeWith(Size before, Size after) {
    if (!autoresizing_.flexibleWidth && !autoresizing_.flexibleHeight) return;
    Rect frame = this->frame();
    // If the superview grows from 300 to 400, a width of 280 becomes 400 - (300 - 280) = 380, and
    // the gap on the right stays 20.
    if (autoresizing_.flexibleWidth) frame.width = after.width - (before.width - frame.width);
    if (autoresizing_.flexibleHeight) frame.height = after.height - (before.height - frame.height);
    setFrame(frame);
}

Point View::center() const { return layer_->position(); }

void View::setCenter(Point center) {
    layer_->setPosition(center);
    updateSafeArea();
}

Transform View::transform() const { return layer_->transform(); }

void View::setTransform(const Transform& transform) {
    // Changes the frame but not the bounds, so neither this view nor its subviews need layout.
    layer_->setTransform(transform);
    updateSafeArea();
}

// Appearance.

bool View::isHidden() const { return layer_->isHidden(); }
void View::setHidden(bool hidden) { layer_->setHidden(hidden); }
double View::alpha() const { return layer_->opacity(); }
void View::setAlpha(double alpha) { layer_->setOpacity(alpha); }
std::optional<Color> View::backgroundColor() const { return layer_->backgroundColor(); }
void View::setBackgroundColor(std::optional<Color> color) { layer_->setBackgroundColor(color); }
bool View::clipsToBounds() const { return layer_->masksToBounds(); }
void View::setClipsToBounds(bool clips) { layer_->setMasksToBounds(clips); }
ContentMode View::contentMode() const { return layer_->contentMode(); }
void View::setContentMode(ContentMode mode) { layer_->setContentMode(mode); }
double View::cornerRadius() const { return layer_->cornerRadius(); }
void View::setCornerRadius(double radius) { layer_->setCornerRadius(radius); }
double View::continuousCornerRadius() const { return layer_->continuousCornerRadius(); }
void View::setContinuousCornerRadius(double radius) { layer_->setContinuousCornerRadius(radius); }

int View::tag() const { return extras_ ? extras_->tag : 0; }

void View::setTag(int tag) {
    // Comparing with the getter keeps a tag of 0 from allocating extras.
    if (tag != this->tag()) extras().tag = tag;
}

std::optional<std::string> View::accessibilityLabel() const {
    return extras_ ? extras_->accessibilityLabel : std::nullopt;
}

void View::setAccessibilityLabel(std::optional<std::string> label) {
    // Without extras the label already reads as nullopt. With extras, nullopt has to be stored to
    // clear an earlier label.
    if (label || extras_) extras().accessibilityLabel = std::move(label);
}

// Safe area and margins.

EdgeInsets View::layoutMargins() const { return extras_ ? extras_->layoutMargins : EdgeInsets{}; }

void View::setLayoutMargins(const EdgeInsets& margins) {
    if (margins == layoutMargins()) return;
    extras().layoutMargins = margins;
    setNeedsLayout();
}

Rect View::safeAreaFrame() const { return bounds().inset(safeAreaInsets()); }

Rect View::readableFrame() const {
    constexpr double widest = 672;
    Rect frame = bounds().inset(layoutMargins());
    // Centers the column: 1000 wide without margins gives x = 500 - 336 = 164 and a width of 672.
    return frame.width > widest ? Rect(frame.midX() - widest / 2, frame.y, widest, frame.height) : frame;
}

// Size and baselines.

Size View::sizeThatFits(Size) { return bounds().size(); }

// Keeps the origin of the frame. An untransformed view changes size only if its class overrides
// sizeThatFits(), as the default returns the current size.
void View::sizeToFit() { setFrame({frame().origin(), sizeThatFits(bounds().size())}); }

Size View::intrinsicContentSize() { return {noIntrinsicSize, noIntrinsicSize}; }

double View::firstBaselineFromTop() { return frame().maxY(); }
double View::lastBaselineFromBottom() { return 0; }
double View::lastBaselineMaxY() { return frame().maxY() - lastBaselineFromBottom(); }

// Drawing.

void View::setNeedsDisplay() { layer_->setNeedsDisplay(); }

void View::draw(Canvas&) {}

void View::render(Canvas& canvas, const Rect& rect) {
    layoutIfNeeded();
    Rect bounds = this->bounds();
    // The scale below divides by the width and height.
    if (bounds.isEmpty()) return;
    canvas.save();
    // Moves the bounds origin to zero, scales, then moves to `rect`. With bounds (10, 0, 100, 50)
    // and `rect` (20, 30, 200, 100), the corner (110, 50) becomes (100, 50), (200, 100) and
    // finally (220, 130).
    canvas.transform(Transform::translation(-bounds.x, -bounds.y)
                         .then(Transform::scale(rect.width / bounds.width, rect.height / bounds.height))
                         .then(Transform::translation(rect.x, rect.y)));
    LayerPainter::paintUntransformed(*layer_, canvas);
    canvas.restore();
}

Ref<View> View::snapshot() {
    if (bounds().isEmpty()) return {};
    auto picture = make<View>(Rect({}, bounds().size()));
    picture->layer().setContents(layer_->snapshot(usableScale(traits_.displayScale)));
    return picture;
}

std::string View::description() const {
    Rect frame = this->frame();
    std::ostringstream text;
    text << className(*this) << " (" << frame.x << ", " << frame.y << ", " << frame.width << ", " << frame.height
         << ")";
    return text.str();
}

// Conversion.

namespace {

// Climbs from `a` until `b` lies inside. Either view can itself be the result, as isDescendantOf()
// accepts the view itself. Separate hierarchies give null.
const View* commonAncestor(const View* a, const View* b) {
    if (!a || !b) return nullptr;
    while (a && !b->isDescendantOf(*a)) a = a->superview();
    return a;
}

// Maps from the coordinates of `view` to those of `ancestor`, or of the topmost view if `ancestor` is null.
Transform toAncestor(const View* view, const View* ancestor) {
    Transform path;
    // Stops before a view without superview, so the transform of the topmost view is left out.
    for (; view && view != ancestor && view->superview(); view = view->superview()) {
        path = path.then(view->layer().toSuperlayer());
    }
    return path;
}

// Goes up from `from` to the shared ancestor, then down to `to` by the inverse path. If they lie
// at (10, 20) and (50, 0) in that ancestor, the point (0, 0) becomes (10, 20) and then (-40, 20).
Transform conversion(const View* from, const View* to) {
    const View* shared = commonAncestor(from, to);
    return toAncestor(from, shared).then(toAncestor(to, shared).inverted());
}

}  // namespace

Point convertPoint(Point point, const View* from, const View* to) { return conversion(from, to).apply(point); }

Rect convertRect(const Rect& rect, const View* from, const View* to) { return conversion(from, to).apply(rect); }

}  // namespace ui
