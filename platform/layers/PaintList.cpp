/*
 * Flattens a tree of layers into a list of paint steps, from front to back. add() computes each
 * layer's place on the canvas, then adds its border, sublayers, contents, backdrop, background and
 * shadow, in this order. Meanwhile, covered_ collects the areas that opaque steps fill, so that
 * steps behind them can be left out or reduced. Opacity, blend modes and masks first open a group;
 * when it closes, they are applied to its single steps if possible, otherwise to the group painted
 * as one image.
 */
#include "platform/layers/PaintList.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "platform/base/MainQueue.h"
#include "platform/layers/LayerParts.h"
#include "platform/layers/RunningAnimation.h"

namespace ui {

namespace {

// The position of an edge.
struct Edge {
    double exact, rounded;  // rounded: to whole pixels
};

Rect grown(const Rect& rect, double by) {
    return {rect.x - by, rect.y - by, rect.width + 2 * by, rect.height + 2 * by};
}

// The largest rectangle that rounded corners leave solid, approximately.
Rect solidPart(const Rect& rect, const CornerShape& corners) {
    return corners.isSquare() ? rect : rect.inset(corners.radius * 0.35, corners.radius * 0.35);
}

}  // namespace

// Rounding to whole pixels makes sense only if the canvas is neither rotated, skewed, flipped nor
// scaled beyond its own scale. hasPixels_ records this.
PaintList::PaintList(const Canvas& canvas, const Rect& visible)
    : canvas_(canvas),
      hasPixels_(canvas.toPixels().b == 0 && canvas.toPixels().c == 0 && canvas.toPixels().a == canvas.scale() &&
                 canvas.toPixels().d == canvas.scale()),
      visible_(visible) {}

void PaintList::add(Layer& layer) { add(layer, rootPlace(visible_)); }

// Ignores the layer's own transform, opacity, blend mode and hidden state, so that its bounds are
// at the same coordinates on the canvas.
void PaintList::addUntransformed(Layer& layer) { addAtFullOpacity(layer, place(layer, {}, rootPlace(visible_))); }

// Has to be called after adding the layers, because each new step lies behind the earlier ones.
// This step has no layer.
void PaintList::fillUncovered(Color color) {
    Rect area = covered_.uncovered(visible_);
    if (area.isEmpty()) return;
    Step& step = steps_.emplace_back();
    step.kind = Kind::background;
    step.rect = step.area = area;
    step.color = color;
}

// Afterwards, the list can still be compared by changesSince(), which needs the appearance and
// area of the steps, but steps that draw from a layer or bitmap can't be painted anymore.
void PaintList::releaseLayers() {
    for (Step& step : steps_) {
        step.layer = nullptr;
        step.pixels = nullptr;
    }
}

Rect PaintList::area() const {
    Rect area = Rect::null();
    for (const Step& step : steps_) {
        if (step.kind != Kind::nothing) area = area.united(step.area);
    }
    return area;
}

// The place that outermost layers start from: everything is clipped to the given area, and its
// right and bottom edges count as already rounded.
PaintList::Place PaintList::rootPlace(const Rect& clip) {
    Place place;
    place.bounds = place.area = place.clip = place.innerClip = clip;
    place.end = {clip.maxX(), clip.maxY()};
    return place;
}

// Rounds the layer to whole pixels, so that images stay sharp. Starts from the rounded superlayer, so that the
// distances between layers don't change while they move together.
PaintList::Place PaintList::place(const Layer& layer, const Transform& toCanvas, const Place& outer) const {
    Place place;
    place.toCanvas = toCanvas;
    place.bounds = shownValue(layer.animations_, painted("bounds"), layer.bounds_);
    place.area = toCanvas.apply(place.bounds);
    Transform& t = place.toCanvas;
    // A layer that is merely moved, or also mirrored horizontally, can be rounded. A mirrored one
    // still doesn't count as being on pixels, because its steps need the transform.
    if (hasPixels_ && isNear(std::abs(t.a), 1) && isNear(t.b, 0) && isNear(t.c, 0) && isNear(t.d, 1)) {
        place.isOnPixels = t.a > 0;
        Point shift = canvas_.aligned({t.tx, t.ty, 1, 1}).origin();
        // Replaces values that are only nearly 1 or 0, because later code compares with 0 exactly
        // to detect rotation.
        t = {std::copysign(1, t.a), 0, 0, 1, shift.x, shift.y};
        Rect exact = std::exchange(place.area, canvas_.aligned(place.area));
        keepLineInside(place, exact, outer);
    } else {
        place.area = t.b == 0 && t.c == 0 ? canvas_.aligned(place.area) : touchedPixels(place.area);
        place.end = {place.area.maxX(), place.area.maxY()};
    }
    // The mean scale of both axes: 2 if both are doubled, 1 if one is doubled and the other
    // halved.
    place.magnification = std::sqrt(std::abs(t.a * t.d - t.b * t.c));
    place.clip = outer.innerClip;
    // The layer's own border, background and shadow use the clip, its contents and sublayers the
    // inner clip.
    place.innerClip = layer.masksToBounds_ ? place.clip.intersection(place.area) : place.clip;
    return place;
}

// Rounding can move a thin line past the end of its superlayer, where the next layer would cover it: this keeps the
// line inside. If superlayers end at the same edge, the outermost one determines the rounded position of that edge.
void PaintList::keepLineInside(Place& place, const Rect& exact, const Place& outer) const {
    // Example with pixels of size 1: a superlayer ends at 10.4, rounded to 10, and a line from 9.9
    // to 10.4 was rounded to 10 and 11. The line would start where the superlayer ends, so its
    // start moves to 9. Its end equals that of the superlayer and becomes 10.
    auto keepInside = [pixel = 1 / canvas_.scale()](Edge start, Edge end, Edge outerEnd) {
        double length = end.rounded - start.rounded;
        // Rounded lengths are whole pixels, so this means one pixel at most, with room for
        // rounding errors.
        bool isLine = length < 1.5 * pixel;
        if (isLine && start.rounded > outerEnd.rounded - roundingError && start.exact < outerEnd.exact - roundingError)
            start.rounded = outerEnd.rounded - pixel;
        end.rounded = isNear(end.exact, outerEnd.exact) ? outerEnd.rounded : start.rounded + length;
        return std::pair(start.rounded, end.rounded);
    };
    Rect& area = place.area;
    Rect outerExact = outer.toCanvas.apply(outer.bounds);
    // Only the position of the area changes, not its size. The rounded end is kept separately, for
    // the sublayers to align with.
    std::tie(area.x, place.end.x) =
        keepInside({exact.minX(), area.minX()}, {exact.maxX(), area.maxX()}, {outerExact.maxX(), outer.end.x});
    std::tie(area.y, place.end.y) =
        keepInside({exact.minY(), area.minY()}, {exact.maxY(), area.maxY()}, {outerExact.maxY(), outer.end.y});
}

void PaintList::add(Layer& layer, const Place& outer) {
    double opacity = std::min(shownValue(layer.animations_, painted("opacity"), layer.opacity_), 1.0);
    // Written so that NaN counts as invisible, too.
    if (layer.isHidden_ || !(opacity > 0)) return;
    Place place = this->place(layer, layer.shownToSuperlayer().then(outer.toCanvas), outer);
    // A layer that masks to its bounds has nothing to show outside of them, not even a shadow, so
    // its whole subtree can be skipped.
    if (place.innerClip.isEmpty()) return;

    size_t stepsBefore = steps_.size();
    BlendMode mode = layer.blendMode();
    // Opacity and blend mode concern the layer together with its sublayers, so they are applied
    // when the group ends.
    if (opacity < 1 || mode != BlendMode::normal) {
        size_t group = beginGroup();
        addAtFullOpacity(layer, place);
        endGroup(group, opacity, mode);
    } else {
        addAtFullOpacity(layer, place);
    }
    // Repeating animations request frames only while they are visible.
    if (steps_.size() > stepsBefore && movesForever(layer.animations_)) MainQueue::requestFrame();
}

void PaintList::addAtFullOpacity(Layer& layer, const Place& place) {
    // addCached() returns true also if the layer turns out to be empty. After false, it has added
    // no step, so nothing appears twice.
    if (!layer.cachesImage_ || !addCached(layer, place)) addUncached(layer, place);
}

void PaintList::addUncached(Layer& layer, const Place& place) {
    double plain = shownValue(layer.animations_, painted("cornerRadius"), layer.cornerRadius());
    double continuous =
        shownValue(layer.animations_, painted("continuousCornerRadius"), layer.continuousCornerRadius());
    // A continuous radius takes precedence over a plain one if both are set.
    CornerShape corners{continuous > 0 ? continuous : plain, continuous > 0, layer.maskedCorners()};

    addPreviousAppearance(layer, place);
    addBorder(layer, place, corners);
    bool isRotated = place.toCanvas.b != 0 || place.toCanvas.c != 0;
    // The inner clip is an upright rectangle. It is sufficient for square corners without
    // rotation, but can't cut along rounded or rotated edges.
    if (layer.masksToBounds_ && (!corners.isSquare() || isRotated)) {
        size_t group = beginGroup();
        // The parts get square corners, because the mask rounds them. cutCorners() relies on that.
        // The border is outside the group and has its own corners.
        addParts(layer, place, {});
        endMask(group, place, corners);
    } else {
        addParts(layer, place, corners);
        // Follows the parts, so that covered_ already includes the layer's background, which can
        // hide much of the shadow.
        if (!layer.masksToBounds_) addShadow(layer, place, corners);
    }
}

void PaintList::addParts(Layer& layer, const Place& place, const CornerShape& corners) {
    const auto sublayers = layer.sublayers_;  // a copy, because draw() may add and remove sublayers
    // The last sublayer is in front, so it is added first.
    for (auto sublayer = sublayers.rbegin(); sublayer != sublayers.rend(); ++sublayer) add(**sublayer, place);
    layer.extras().contents ? addContents(layer, place) : addDrawing(layer, place);
    addBackdrop(layer, place, corners);
    // As the background lies behind the backdrop, it belongs to the content that is blurred.
    addBackground(layer, place, corners);
}

// Extends the area to all pixels that can change: edges between pixels are antialiased, or rounded to the next pixel.
Rect PaintList::touchedPixels(const Rect& area) const {
    if (!hasPixels_ || area.isEmpty()) return area;
    Transform toPixels = canvas_.toPixels();
    return toPixels.inverted().apply(toPixels.apply(area.united(canvas_.aligned(area))).integral());
}

Rect PaintList::onCanvas(const Place& place, const Rect& rect) const {
    Rect area = place.toCanvas.apply(rect);
    if (!place.isOnPixels) return area;
    // The bounds must fill exactly the layer's area. In a scrolled layer, rounding could move them by a pixel.
    return rect == place.bounds ? place.area : canvas_.aligned(area);
}

PaintList::Step* PaintList::addStep(Kind kind, Layer& layer, const Place& place, const Rect& rect, const Rect& clip) {
    Rect area = onCanvas(place, rect);
    return addStep(kind, layer, place, rect, clip, place.isOnPixels ? area : touchedPixels(area));
}

// Adds a step unless nothing of it would be visible. `rect` is the shape in the layer's
// coordinates, `reached` the area on the canvas where it can change pixels, such as a shadow with
// its blur. The returned pointer is valid until the next step is added, so callers complete the
// step right away.
PaintList::Step* PaintList::addStep(Kind kind, Layer& layer, const Place& place, const Rect& rect, const Rect& clip,
                                    const Rect& reached) {
    Rect area = reached.intersection(clip);
    if (rect.isEmpty() || area.isEmpty() || covered_.uncovered(area).isEmpty()) return nullptr;

    Step& step = steps_.emplace_back();
    step.kind = kind;
    step.layer = layer;
    step.version = layer.version_;
    step.toCanvas = place.toCanvas;
    step.isOnPixels = place.isOnPixels;
    step.rect = place.isOnPixels ? onCanvas(place, rect) : rect;
    step.area = area;
    // Parts outside the visible area don't count: a layer that is cut off only by the edge of that
    // area needs no clip.
    step.isClipped = !holds(clip, reached.intersection(visible_));
    if (step.isClipped) step.clip = clip;
    return &step;
}

void PaintList::addBorder(Layer& layer, const Place& place, const CornerShape& corners) {
    auto color = shownValue(layer.animations_, painted("borderColor"), layer.borderColor());
    double width = shownValue(layer.animations_, painted("borderWidth"), layer.borderWidth());
    if (!color || !(width > 0)) return;
    if (Step* step = addStep(Kind::border, layer, place, place.bounds, place.clip)) {
        step->color = *color;
        step->corners = corners;
        step->borderWidth = width;
    }
}

void PaintList::addContents(Layer& layer, const Place& place) {
    const Image& image = *layer.extras().contents;
    Rect part = shownValue(layer.animations_, painted("contentsRect"), layer.contentsRect());
    Rect target = placement(layer.contentMode_, {image.size().width * part.width, image.size().height * part.height},
                            place.bounds);
    // Crops the image instead of clipping it, so that the step stays within the bounds, as
    // cutCorners() requires. If an image 200 wide starts at -50 in bounds from 0 to 100, each
    // point is 0.005 of the image: the part starts at 0.25 and is 0.5 wide.
    if (layer.masksToBounds_ && !holds(place.bounds, target)) {
        Rect seen = target.intersection(place.bounds);
        double width = part.width / target.width, height = part.height / target.height;
        part = {part.x + (seen.x - target.x) * width, part.y + (seen.y - target.y) * height, seen.width * width,
                seen.height * height};
        target = seen;
    }
    Step* step = addStep(Kind::contents, layer, place, target, place.innerClip);
    if (!step) return;
    step->part = part;
    step->isResizing = !place.isOnPixels || place.bounds.size() != layer.bounds_.size();
    step->color = shownValue(layer.animations_, painted("contentsTint"), layer.contentsTint()).value_or(Color::black());
    // A part that extends beyond the image would leave some of the target unfilled, so it must lie
    // between 0 and 1.
    bool isOpaque = image.bitmap() && image.bitmap()->isOpaque() && !image.isTemplate() && holds({0, 0, 1, 1}, part);
    // Rotated or scaled edges may fill pixels partially, so such images don't count as covering.
    if (isOpaque && place.isOnPixels) covered_.add(step->rect.intersection(place.innerClip));
}

void PaintList::addBackdrop(Layer& layer, const Place& place, const CornerShape& corners) {
    const BackdropStyle* style = layer.backdrop();
    if (!style || *style == BackdropStyle()) return;
    Step* step = addStep(Kind::backdrop, layer, place, place.bounds, place.clip);
    if (!step) return;
    step->corners = corners;
    step->clip = place.clip;  // content outside must not affect the blur
    step->backdropReach = blurReach(style->reach(), place);
    step->color = takeTint(*step);
    // The blur reads what lies behind and around the backdrop. Steps there must be painted even if
    // something in front covers them.
    covered_.removeTouched(blurSource(*step));
}

// If the step in front of the backdrop fills the same area with a color, removes it and returns the color.
// drawBackdrop() adds it to the tint, which saves a pass over all pixels.
Color PaintList::takeTint(const Step& backdrop) {
    if (steps_.size() < 2 || !backdrop.isOnPixels) return Color::clear();
    // The backdrop's step is the last one, so the step directly in front of it is the one before.
    Step& tint = *(steps_.end() - 2);
    bool isPlain = tint.kind == Kind::background && tint.isOnPixels && tint.mode == BlendMode::normal;
    if (!isPlain || tint.rect != backdrop.rect || tint.corners != backdrop.corners) return Color::clear();
    // If the backdrop is visible anywhere outside the color's area, the tint would color too much.
    if (!holds(tint.area, covered_.uncovered(backdrop.area))) return Color::clear();
    // A closed group may have left its opacity in the step: a color with alpha 0.5 in a step with
    // alpha 0.4 gives 0.2.
    Color color = tint.color.withAlpha(tint.color.alpha * tint.alpha);
    // The step is emptied but not erased, because erasing would move the backdrop's step, which
    // addBackdrop() is still using.
    tint = {};
    return color;
}

// Blurs are computed in blocks of up to 4 × 4 pixels, and read up to three more blocks than the exact reach.
double PaintList::blurReach(double reach, const Place& place) const {
    constexpr double blocks = 3 * 4;
    return reach * place.magnification + blocks / canvas_.scale();
}

// The area that a backdrop reads: its visible part, extended by the reach on each side.
Rect PaintList::blurSource(const Step& step) { return grown(step.area, step.backdropReach); }

void PaintList::addBackground(Layer& layer, const Place& place, const CornerShape& corners) {
    auto color = shownValue(layer.animations_, painted("backgroundColor"), layer.backgroundColor());
    if (!color || !(color->alpha > 0)) return;
    Step* step = addStep(Kind::background, layer, place, place.bounds, place.clip);
    if (!step) return;
    step->color = *color;
    step->corners = corners;
    if (!place.isOnPixels) return;
    // Reduces the step to what is still uncovered. This has to precede covered_.add() below, or
    // the background would count as covered by itself.
    step->area = covered_.uncovered(step->area);
    step->isClipped = !holds(step->area, step->rect);
    if (step->isClipped) step->clip = step->area;
    // Rounded corners let the content behind show through, so only the solid part covers it.
    if (color->alpha >= 1) covered_.add(solidPart(place.area, corners).intersection(place.clip));
}

Path PaintList::shadowPath(const Layer& layer) {
    return shownValue(layer.animations_, painted("shadowPath"), layer.extras().shadowPath.value_or(Path()));
}

void PaintList::addShadow(Layer& layer, const Place& place, const CornerShape& corners) {
    if (!layer.extras_) return;
    double strength = shownValue(layer.animations_, painted("shadowOpacity"), layer.shadowOpacity());
    auto color = shownValue(layer.animations_, painted("shadowColor"), layer.shadowColor());
    if (!(strength > 0) || !color || !(color->alpha > 0)) return;
    ShadowStyle style{color->withAlpha(color->alpha * strength),
                      shownValue(layer.animations_, painted("shadowRadius"), layer.shadowRadius()),
                      shownValue(layer.animations_, painted("shadowOffset"), layer.shadowOffset())};
    Rect shape = layer.extras_->shadowPath ? shadowPath(layer).bounds() : place.bounds;
    // Subtracting the transformed origin removes the translation, so the offset is just rotated
    // and scaled.
    Point shift = place.toCanvas.apply({style.offset.width, style.offset.height}) - place.toCanvas.apply(Point());
    // The blur spreads beyond the shape, so the step must reach further than its rectangle.
    Rect reached = grown(onCanvas(place, shape).offset(shift.x, shift.y), blurReach(style.reach(), place));
    Step* step = addStep(Kind::shadow, layer, place, shape, place.clip, reached);
    if (!step) return;
    step->color = style.color;
    step->shadowRadius = style.radius;
    step->shadowOffset = style.offset;
    step->corners = corners;
    if (place.isOnPixels) step->hidden = covered_.mostCovering(step->rect);
}

// Groups.

size_t PaintList::beginGroup() {
    covered_.beginGroup();
    steps_.emplace_back();
    return steps_.size() - 1;
}

// Applies the opacity to single steps if they don't overlap, which saves an extra image. Two
// half-transparent steps that overlap would show through each other, unlike a group that is faded
// as a whole.
void PaintList::endGroup(size_t groupEnd, double opacity, BlendMode mode) {
    covered_.endGroup();
    auto steps = stepsOf(groupEnd);
    if (steps.empty()) return steps_.resize(groupEnd);
    // paintTogether() adds a step, which can invalidate the pointers collected before. They are
    // replaced by the group's end, which then carries opacity and mode.
    if (!areApart(steps)) steps = {&paintTogether(groupEnd)};
    for (Step* step : steps) {
        // Multiplies, because nested groups add up: 0.5 within 0.5 gives 0.25.
        step->alpha *= opacity;
        if (mode != BlendMode::normal) step->mode = mode;
    }
}

void PaintList::endMask(size_t groupEnd, const Place& place, const CornerShape& corners) {
    // Behind the group, only what lies within the mask's solid part may count as covered.
    covered_.endMaskedGroup(place.isOnPixels ? solidPart(place.area, corners) : Rect::null());
    auto steps = stepsOf(groupEnd);
    if (steps.empty()) return steps_.resize(groupEnd);
    if (cutCorners(steps, place, corners)) return;
    Step& end = paintTogether(groupEnd);
    end.isMasked = true;
    end.isOnPixels = place.isOnPixels;
    end.toCanvas = place.toCanvas;
    end.rect = place.isOnPixels ? place.area : place.bounds;
    end.corners = corners;
}

// Returns the steps directly inside a group. A nested group is represented by its end, which holds
// its opacity and area: with the end at index 3 and a length of 4, the loop goes on at 8, after
// the start. The pointers are valid until steps are added.
std::vector<PaintList::Step*> PaintList::stepsOf(size_t groupEnd) {
    std::vector<Step*> steps;
    for (size_t i = groupEnd + 1; i < steps_.size(); ++i) {
        if (steps_[i].kind == Kind::nothing) continue;
        steps.push_back(&steps_[i]);
        if (steps_[i].kind == Kind::groupEnd) i += steps_[i].length;
    }
    return steps;
}

// Whether fading each step has the same result as fading all of them as one image: not if steps overlap.
bool PaintList::areApart(const std::vector<Step*>& steps) {
    // Limits the work to 120 comparisons of pairs.
    constexpr size_t most = 16;
    if (steps.size() > most) return false;
    for (size_t i = 0; i < steps.size(); ++i) {
        if (steps[i]->mode == BlendMode::clear || steps[i]->mode == BlendMode::copy) return false;
        for (size_t j = 0; j < i; ++j) {
            if (steps[i]->area.intersects(steps[j]->area)) return false;
        }
    }
    return true;
}

// Tries to round the corners of single steps, which is faster than painting all of them as one image and masking that.
// Returns false if that isn't possible, for example because two steps overlap in a corner.
bool PaintList::cutCorners(const std::vector<Step*>& steps, const Place& place, const CornerShape& corners) {
    Rect whole = place.isOnPixels ? place.area : place.bounds;
    double radius = std::min(corners.radius, std::min(whole.width, whole.height) / 2);
    // At most half of the shorter side, so that the squares checked below don't overlap.
    double side = std::min(corners.reach(), std::min(whole.width, whole.height) / 2);
    // Cuts are collected first and applied at the end, so that the steps are unchanged if a later
    // corner fails.
    std::vector<Corners> cuts(steps.size(), Corners::none);
    for (Corners corner : {Corners::topLeft, Corners::topRight, Corners::bottomLeft, Corners::bottomRight}) {
        if ((corners.corners & corner) == Corners::none) continue;
        bool isLeft = corner == Corners::topLeft || corner == Corners::bottomLeft;
        bool isTop = corner == Corners::topLeft || corner == Corners::topRight;
        // The square around the corner that rounding can affect. Steps that don't touch it can
        // stay as they are.
        Rect square(isLeft ? whole.x : whole.maxX() - side, isTop ? whole.y : whole.maxY() - side, side, side);
        Rect onCanvas = place.isOnPixels ? square : place.toCanvas.apply(square);
        bool isTaken = false;
        for (size_t i = 0; i < steps.size(); ++i) {
            const Step& step = *steps[i];
            if (!step.area.intersects(onCanvas)) continue;
            bool canBeCut = step.kind == Kind::background || step.kind == Kind::backdrop || step.kind == Kind::contents;
            bool isInSamePlace =
                step.isOnPixels == place.isOnPixels && (place.isOnPixels || step.toCanvas == place.toCanvas);
            if (isTaken || !canBeCut || !isInSamePlace || !step.corners.isSquare()) return false;
            // The step must fill the whole square without leaving the layer. Only then does its
            // own corner coincide with the layer's corner.
            if (!holds(whole, step.rect) || !holds(step.rect, square)) return false;
            // With a side of 10, a step 15 high is too small: a radius is limited to half the
            // height, which would be 7.5.
            if (std::min(step.rect.width, step.rect.height) < 2 * side) return false;  // the radius would be limited
            cuts[i] = cuts[i] | corner;
            isTaken = true;
        }
    }
    for (size_t i = 0; i < steps.size(); ++i) {
        // One step can get several corners, such as a header that fills both upper ones. The
        // others stay square.
        if (cuts[i] != Corners::none) steps[i]->corners = {radius, corners.continuous, cuts[i]};
    }
    return true;
}

// Encloses the steps after the placeholder in a group that is painted as one image. The group's
// start goes to the end of the list, because painting runs backwards. Both ends store their
// distance, such as 5 for indexes 4 and 9, so that paint() and stepsOf() can skip the group from
// either side.
PaintList::Step& PaintList::paintTogether(size_t groupEnd) {
    Rect area = Rect::null();
    // The area must be complete before the start is added, since the pointers from stepsOf() may
    // not survive that.
    for (Step* step : stepsOf(groupEnd)) area = area.united(step->area);
    Step& start = steps_.emplace_back();
    start.kind = Kind::groupStart;
    start.area = area;
    start.length = steps_.size() - 1 - groupEnd;
    Step& end = steps_[groupEnd];
    end.kind = Kind::groupEnd;
    end.area = area;
    end.length = start.length;
    return end;
}

}  // namespace ui
