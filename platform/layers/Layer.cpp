/*
 * Keeps a tree of layers with their geometry and appearance, and records what has to be painted
 * again. Setters of animatable properties tell the AnimationEngine before they store a value, so
 * that it can still see the old one. didChange() marks the layer itself, while
 * didChangePlacement() marks its superlayer instead; both end in didChangeInside(), which marks
 * the layers above and requests a frame. Less common properties live in Extras, which is allocated
 * at the first change.
 */
#include "platform/layers/Layer.h"

#include <algorithm>
#include <cmath>

#include "platform/base/MainQueue.h"
#include "platform/layers/AnimationEngine.h"
#include "platform/layers/LayerPainter.h"
#include "platform/layers/LayerParts.h"
#include "platform/layers/RunningAnimation.h"

namespace ui {

namespace {

double middle(double start, double length) {
    // A rect that starts at -infinity with infinite length gives -infinity here. NaN would never
    // compare equal, so setting the same frame again would look like a change.
    double middle = start + length / 2;
    return std::isnan(middle) ? start : middle;  // -infinity + infinity
}

Point middle(const Rect& rect) { return {middle(rect.x, rect.width), middle(rect.y, rect.height)}; }

Point originAround(Point middle, Size size) { return {middle.x - size.width / 2, middle.y - size.height / 2}; }

bool isTransformed(const Transform& transform) { return !transform.isIdentity(); }

}  // namespace

Layer::Layer() : appearedInFrame_(AnimationEngine::frame()) {}

Layer::~Layer() {
    if (animations_) AnimationEngine::shared().stopAll(*this);
    // Sublayers can outlive this layer through other references, so their plain pointers to it are
    // cleared.
    for (const auto& sublayer : sublayers_) sublayer->superlayer_ = nullptr;
}

const Layer::Extras& Layer::extras() const {
    // Shared by all layers without extras and never deleted, so the reference stays valid even
    // while static objects are destroyed.
    static const auto& none = *new Extras;
    return extras_ ? *extras_ : none;
}

Layer::Extras& Layer::ownExtras() {
    // A reference taken from extras() before the first allocation keeps pointing to the shared
    // defaults, not to this object.
    if (!extras_) extras_ = std::make_unique<Extras>();
    return *extras_;
}

// Geometry.

Rect Layer::frame() const {
    const Transform& transform = this->transform();
    if (!isTransformed(transform)) return {frameOrigin_, bounds_.size()};
    // A layer of 40 x 20 at position (100, 50), rotated by 90°, has the box (-10, -20, 20, 40)
    // around zero and thus the frame (90, 30, 20, 40).
    Rect box = transform.apply(Rect(originAround({}, bounds_.size()), bounds_.size()));
    return box.offset(position_.x, position_.y);
}

void Layer::setFrame(const Rect& frame) {
    Size size = boundsSizeForFrame(frame.size());
    Point position = middle(frame);
    place(position, isTransformed(transform()) ? originAround(position, size) : frame.origin(),
          {bounds_.origin(), size});
}

// Solves for the size whose transformed bounding box has the given size. There may be none: rotated by 45°, all
// bounding boxes are squares. Then returns the current size, or that of the frame if the layer has no size yet.
Size Layer::boundsSizeForFrame(Size frame) const {
    const Transform& t = transform();
    if (!isTransformed(t)) return frame;
    // A bounding box has width a * w + c * h and height b * w + d * h with absolute factors; this
    // solves both for w and h. Rotated by 90°, a = d = 0 and b = c = 1, so a frame of 20 x 40
    // gives 40 x 20.
    double a = std::abs(t.a), b = std::abs(t.b), c = std::abs(t.c), d = std::abs(t.d);
    double determinant = a * d - b * c;
    Size size{(frame.width * d - frame.height * c) / determinant, (frame.height * a - frame.width * b) / determinant};
    constexpr double rounding = 1e-9;
    auto isSide = [](double length) { return std::isfinite(length) && length > -rounding; };
    // A determinant of zero has already produced infinite or NaN sides, which isSide() rejects as
    // well. Sides slightly below zero count as rounding and become 0.
    if (std::abs(determinant) > rounding && isSide(size.width) && isSide(size.height))
        return {std::max(size.width, 0.0), std::max(size.height, 0.0)};
    return bounds_.size() == Size() ? frame : bounds_.size();
}

void Layer::setBounds(const Rect& bounds) {
    bool isResized = bounds.size() != bounds_.size();
    // Moving only the origin of the bounds, as scrolling does, keeps the exact frame origin.
    // Resizing works around the position: at (50, 50), growing from 20 x 20 to 40 x 40 moves the
    // frame origin from (40, 40) to (30, 30).
    place(position_, isResized ? originAround(position_, bounds.size()) : frameOrigin_, bounds);
}

void Layer::setPosition(Point position) {
    if (position != position_) place(position, originAround(position, bounds_.size()), bounds_);
}

// Both changes are announced before anything is stored, so the engine sees the old position and
// bounds together.
void Layer::place(Point position, Point origin, const Rect& bounds) {
    if (position != position_) {
        AnimationEngine::shared().propertyWillChange(*this, painted("position"));
        didChangePlacement();
    }
    if (bounds != bounds_) {
        AnimationEngine::shared().propertyWillChange(*this, painted("bounds"));
        if (bounds.size() != bounds_.size()) drawsNothing_ = false;
        didChange();
    }
    position_ = position;
    frameOrigin_ = origin;
    bounds_ = bounds;
}

const Transform& Layer::transform() const { return extras().transform; }

void Layer::setTransform(const Transform& transform) {
    if (transform == extras().transform) return;
    AnimationEngine::shared().propertyWillChange(*this, painted("transform"));
    ownExtras().transform = transform;
    didChangePlacement();
}

void Layer::setMirrored(bool mirrored) {
    if (mirrored == isMirrored_) return;
    isMirrored_ = mirrored;
    didChange();
}

Transform Layer::toSuperlayer() const { return placement(bounds_, position_, frameOrigin_, transform()); }

// Maps from bounds coordinates. Without a transform, uses the origin of the frame, since that has no rounding error.
Transform Layer::placement(const Rect& bounds, Point position, Point origin, const Transform& transform) const {
    if (!isTransformed(transform) && !isMirrored_)
        return Transform::translation(origin.x - bounds.x, origin.y - bounds.y);
    // Centers the bounds on zero first, so that mirroring and the transform work around the
    // middle. Mirrored bounds of width 100 at position 50 take x = 10 to -40, then 40 and finally
    // 90.
    Point center = middle(bounds);
    Transform toCenter = Transform::translation(-center.x, -center.y);
    if (isMirrored_) toCenter = toCenter.then(Transform::scale(-1, 1));
    return toCenter.then(transform).then(Transform::translation(position.x, position.y));
}

// Sublayers.

void Layer::addSublayer(Ref<Layer> layer) { insertSublayer(std::move(layer), sublayers_.size()); }

void Layer::insertSublayer(Ref<Layer> layer, size_t index) {
    if (layer->superlayer_ == this) {
        // Erasing first means that the index counts the other sublayers: moving A in A, B, C to
        // index 2 gives B, C, A. An index past the end appends, which addSublayer() relies on
        // here.
        std::erase(sublayers_, layer);
    } else {
        layer->removeFromSuperlayer();
        layer->superlayer_ = this;
        layer->appearedInFrame_ = AnimationEngine::frame();
    }
    sublayers_.insert(sublayers_.begin() + std::min(index, sublayers_.size()), std::move(layer));
    didChangeInside();
}

void Layer::removeFromSuperlayer() {
    if (!superlayer_) return;
    // Erasing below may drop the last other reference, so this one keeps the layer alive until the
    // end.
    Ref<Layer> self = this;
    Layer* former = std::exchange(superlayer_, nullptr);
    std::erase(former->sublayers_, self);
    former->didChangeInside();
}

// Appearance.

template <class T>
void Layer::change(T Extras::*field, const T& value, std::string_view property) {
    // Without extras this compares with the shared defaults, so setting a default value allocates
    // nothing. With an empty property name, the change isn't announced to the engine.
    if (extras().*field == value) return;
    if (!property.empty()) AnimationEngine::shared().propertyWillChange(*this, property);
    ownExtras().*field = value;
    didChange();
}

void Layer::setHidden(bool hidden) {
    if (hidden == isHidden_) return;
    isHidden_ = hidden;
    if (!hidden) appearedInFrame_ = AnimationEngine::frame();
    didChangePlacement();
}

void Layer::setOpacity(double opacity) {
    if (opacity == opacity_) return;
    AnimationEngine::shared().propertyWillChange(*this, painted("opacity"));
    opacity_ = opacity;
    didChangePlacement();
}

void Layer::setMasksToBounds(bool masks) {
    if (masks == masksToBounds_) return;
    masksToBounds_ = masks;
    didChange();
}

void Layer::setCachesImage(bool keeps) {
    if (keeps == cachesImage_) return;
    cachesImage_ = keeps;
    // Only the image of the layer with its sublayers is released; the cached result of draw()
    // remains.
    if (!keeps && cache_) cache_->whole = {};
    didChange();
}

void Layer::setContentMode(ContentMode mode) {
    if (mode == contentMode_) return;
    contentMode_ = mode;
    didChange();
}

std::optional<Color> Layer::backgroundColor() const { return extras().backgroundColor; }
void Layer::setBackgroundColor(std::optional<Color> color) {
    change(&Extras::backgroundColor, color, painted("backgroundColor"));
}

BlendMode Layer::blendMode() const { return extras().blendMode; }
void Layer::setBlendMode(BlendMode mode) { change(&Extras::blendMode, mode); }

double Layer::cornerRadius() const { return extras().cornerRadius; }
void Layer::setCornerRadius(double radius) { change(&Extras::cornerRadius, radius, painted("cornerRadius")); }

double Layer::continuousCornerRadius() const { return extras().continuousCornerRadius; }
void Layer::setContinuousCornerRadius(double radius) {
    change(&Extras::continuousCornerRadius, radius, painted("continuousCornerRadius"));
}

Corners Layer::maskedCorners() const { return extras().maskedCorners; }
void Layer::setMaskedCorners(Corners corners) { change(&Extras::maskedCorners, corners); }

std::optional<Color> Layer::borderColor() const { return extras().borderColor; }
void Layer::setBorderColor(std::optional<Color> color) { change(&Extras::borderColor, color, painted("borderColor")); }

double Layer::borderWidth() const { return extras().borderWidth; }
void Layer::setBorderWidth(double width) { change(&Extras::borderWidth, width, painted("borderWidth")); }

std::optional<Color> Layer::shadowColor() const { return extras().shadowColor; }
void Layer::setShadowColor(std::optional<Color> color) { change(&Extras::shadowColor, color, painted("shadowColor")); }

double Layer::shadowOpacity() const { return extras().shadowOpacity; }
void Layer::setShadowOpacity(double opacity) { change(&Extras::shadowOpacity, opacity, painted("shadowOpacity")); }

double Layer::shadowRadius() const { return extras().shadowRadius; }
void Layer::setShadowRadius(double radius) { change(&Extras::shadowRadius, radius, painted("shadowRadius")); }

Size Layer::shadowOffset() const { return extras().shadowOffset; }
void Layer::setShadowOffset(Size offset) { change(&Extras::shadowOffset, offset, painted("shadowOffset")); }

std::optional<Path> Layer::shadowPath() const { return extras().shadowPath; }
void Layer::setShadowPath(std::optional<Path> path) { change(&Extras::shadowPath, path, painted("shadowPath")); }

Ref<Image> Layer::contents() const { return extras().contents; }
void Layer::setContents(Ref<Image> contents) { change(&Extras::contents, contents); }

std::optional<Color> Layer::contentsTint() const { return extras().contentsTint; }
void Layer::setContentsTint(std::optional<Color> tint) { change(&Extras::contentsTint, tint, painted("contentsTint")); }

Rect Layer::contentsRect() const { return extras().contentsRect; }
void Layer::setContentsRect(const Rect& part) { change(&Extras::contentsRect, part, painted("contentsRect")); }

void Layer::setNumber(std::string_view key, double value) {
    // An unset key reads as 0, so setting it to 0 stores nothing.
    if (number(key) == value) return;
    willChange(key);
    auto& numbers = ownExtras().numbers;
    auto stored = std::ranges::find(numbers, key, &std::pair<std::string, double>::first);
    if (stored == numbers.end()) {
        numbers.emplace_back(key, value);
    } else {
        stored->second = value;
    }
}

double Layer::number(std::string_view key) const {
    AnimatedValue value = modelValue(key);
    const double* number = std::get_if<double>(&value);
    return number ? *number : 0;
}

double Layer::shownNumber(std::string_view key) const { return shownValue(animations_, key, number(key)); }

// Drawing.

void Layer::setOwner(LayerOwner* owner) {
    owner_ = owner;
    setNeedsDisplay();
}

void Layer::draw(Canvas& canvas) {
    if (owner_) owner_->drawLayer(canvas);
}

void Layer::setNeedsDisplay() {
    drawsNothing_ = false;
    if (cache_) cache_->drawing = {};
    didChange();
}

Ref<Image> Layer::snapshot(double scale) {
    return render(bounds_.size(), scale, [&](Canvas& canvas) {
        // Brings the origin of the bounds to the corner of the image: scrolled to y = 30, that
        // line is painted at y = 0.
        canvas.transform(Transform::translation(-bounds_.x, -bounds_.y));
        LayerPainter::paintUntransformed(*this, canvas);
    });
}

void Layer::didChange() {
    static std::uint64_t lastVersion = 0;
    // One counter serves all layers, so two changes never get the same version, even on different
    // layers.
    version_ = ++lastVersion;
    didChangeInside();
}

// All superlayers of a marked layer are marked, too, since markUnchanged() includes all sublayers. So this can stop at
// the first marked layer.
void Layer::didChangeInside() {
    ++changes_;
    for (Layer* each = this; each && !each->hasChangedInside_; each = each->superlayer_) each->hasChangedInside_ = true;
    MainQueue::requestFrame();
}

// The layer's own image doesn't depend on its placement, so only the superlayer is marked. Without
// a superlayer, the layer marks itself.
void Layer::didChangePlacement() { (superlayer_ ? superlayer_ : this)->didChangeInside(); }

}  // namespace ui
