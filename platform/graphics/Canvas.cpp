/*
 * Implements the canvas on top of Cairo with two stacks. `levels` has the target and, above it, a
 * bitmap and context for each open group; `states` has the transform, colors and other settings
 * that save() copies. Shapes are turned into pixels by trace() or traceRect() before Cairo sees
 * them, while Cairo's own matrix is changed only for the moment of a stroke. A drawing call traces
 * its path, sets the operator and source and then fills, which uses up the path. endGroup() paints
 * the topmost level onto the one below.
 */
#include "platform/graphics/Canvas.h"

#include <cairo.h>

#include "platform/base/Fatal.h"
#include "platform/graphics/CanvasState.h"
#include "platform/graphics/PixelMemory.h"

namespace ui {

Path CornerShape::path(const Rect& rect) const {
    if (isSquare()) return Path::rect(rect);
    return continuous ? Path::continuous(rect, radius, corners) : Path::rounded(rect, radius, corners);
}

namespace {

// Cairo's coordinates have only 24 integer bits. Positions beyond farthestPixel are never visible.
constexpr double farthestPixel = 1 << 20;

double clamped(double position) { return std::clamp(position, -farthestPixel, farthestPixel); }

cairo_operator_t operatorFor(BlendMode mode) {
    switch (mode) {
        case BlendMode::normal:
            return CAIRO_OPERATOR_OVER;
        case BlendMode::copy:
            return CAIRO_OPERATOR_SOURCE;
        case BlendMode::clear:
            return CAIRO_OPERATOR_DEST_OUT;
        case BlendMode::plusLighter:
            return CAIRO_OPERATOR_ADD;
    }
    return CAIRO_OPERATOR_OVER;
}

}  // namespace

bool hasInverse(const Transform& map) {
    // NaN fails the comparisons, so such a map counts as having no inverse, like one that is
    // nearly flat or extremely large.
    double determinant = std::abs(map.a * map.d - map.b * map.c);
    return determinant > 1e-9 && determinant < 1e12 && std::isfinite(map.tx) && std::isfinite(map.ty);
}

// The tiny addition lets 2.4999999, a 2.5 with a rounding error, give 3 as 2.5 does.
double wholePixel(double position) { return std::floor(position + 0.5 + 1e-6); }

// Clamped before the conversion, since that is undefined for a double beyond the range of int.
int pixelNumber(double position) { return std::isnan(position) ? 0 : int(clamped(wholePixel(position))); }

Rect Canvas::State::visiblePixels() const {
    double left, top, right, bottom;
    cairo_clip_extents(context(), &left, &top, &right, &bottom);
    return {left, top, right - left, bottom - top};
}

Rect Canvas::State::pixelRect(const Rect& rect) const {
    Rect pixels = current().toPixels.apply(rect);
    if (!isUpright() || rect.isEmpty()) return pixels;
    // Rounds the edges, not the size, so that neighbors still touch: at scale 1.5, points 1 to 2
    // become pixels 2 to 3, and points 2 to 3 become pixels 3 to 5. Thin rectangles keep at least
    // one pixel.
    double left = wholePixel(pixels.minX()), top = wholePixel(pixels.minY());
    return {left, top, std::max(wholePixel(pixels.maxX()) - left, 1.0), std::max(wholePixel(pixels.maxY()) - top, 1.0)};
}

double Canvas::State::pixelsPerPoint() const {
    const Transform& t = current().toPixels;
    return std::sqrt(std::abs(t.a * t.d - t.b * t.c));
}

bool Canvas::State::trace(const Path& path) {
    cairo_t* target = context();
    cairo_new_path(target);
    const Transform& toPixels = current().toPixels;
    bool isDrawable = !path.isEmpty();
    // The verbs take their points from one list: three for a curve, one for a move or line and
    // none for a close.
    const Point* next = path.points().data();
    auto pixel = [&] {
        Point point = toPixels.apply(*next++);
        if (std::isnan(point.x) || std::isnan(point.y)) isDrawable = false;
        return Point{clamped(point.x), clamped(point.y)};
    };
    for (Path::Verb verb : path.verbs()) {
        if (verb == Path::Verb::close) {
            cairo_close_path(target);
        } else if (verb == Path::Verb::curve) {
            // Separate variables, since calls of pixel() as function arguments could run in any
            // order.
            Point control1 = pixel(), control2 = pixel(), end = pixel();
            cairo_curve_to(target, control1.x, control1.y, control2.x, control2.y, end.x, end.y);
        } else {
            Point point = pixel();
            verb == Path::Verb::move ? cairo_move_to(target, point.x, point.y)
                                     : cairo_line_to(target, point.x, point.y);
        }
    }
    // A single NaN drops the whole path. The path left in Cairo is then empty, so a clip made from
    // it hides everything.
    if (!isDrawable) cairo_new_path(target);
    return isDrawable;
}

bool Canvas::State::traceRect(const Rect& rect) {
    if (rect.isEmpty()) return false;
    if (!isUpright()) return trace(Path::rect(rect));
    Rect pixels = pixelRect(rect).intersection(visiblePixels());
    if (pixels.isEmpty()) return false;
    cairo_new_path(context());
    cairo_rectangle(context(), pixels.x, pixels.y, pixels.width, pixels.height);
    return true;
}

void Canvas::State::setOperator() {
    hasDrawn = true;
    cairo_set_operator(context(), operatorFor(current().blendMode));
}

void Canvas::State::setColor(const Color& color) {
    setOperator();
    double alpha = current().blendMode == BlendMode::clear ? 1 : color.alpha;  // clear colors erase, too
    cairo_set_source_rgba(context(), color.red, color.green, color.blue, alpha * current().alpha);
}

void Canvas::State::fillTraced() {
    // Plain colors get the alpha in setColor(), but a bitmap as the source can't, so the shape
    // becomes a clip that is painted with alpha.
    if (current().alpha == 1) return cairo_fill(context());
    cairo_save(context());
    cairo_clip(context());
    cairo_paint_with_alpha(context(), current().alpha);
    cairo_restore(context());
}

void Canvas::State::paint(const Color& color, const Rect& pixels) {
    setColor(color);
    cairo_new_path(context());
    cairo_rectangle(context(), pixels.x, pixels.y, pixels.width, pixels.height);
    cairo_fill(context());
}

Canvas::Canvas(Ref<Bitmap> target, double scale) : state_(std::make_unique<State>()) {
    state_->scale = scale;
    cairo_t* context = cairo_create(target->surface());
    state_->levels.push_back({std::move(target), context, 0, 0});
    state_->states.push_back({.toPixels = Transform::scale(scale, scale)});
}

Canvas::~Canvas() {
    for (const State::Level& level : state_->levels) {
        // A Cairo context keeps its first error and ignores later drawing, so a check at the end
        // still finds it.
        cairo_status_t status = cairo_status(level.context);
        if (status != CAIRO_STATUS_SUCCESS)
            logFault(std::string("Cairo stopped drawing: ") + cairo_status_to_string(status));
        cairo_destroy(level.context);
        level.bitmap->pixelsChanged();
    }
}

void Canvas::save() {
    state_->states.push_back(state_->current());
    // clip() sets the clip only in Cairo, so Cairo's state has to be saved along with ours.
    cairo_save(state_->context());
}

void Canvas::restore() {
    // Keeps the first state of the canvas or group: if a group begins when there are 3 states, it
    // makes a fourth, and restore() does nothing until save() adds a fifth.
    if (state_->states.size() <= state_->levels.back().statesBefore + 1) return;
    state_->states.pop_back();
    cairo_restore(state_->context());
}

void Canvas::transform(const Transform& transform) {
    // The new transform applies first, then the previous one. Earlier clips stay where they are,
    // as Cairo has them in pixels.
    state_->current().toPixels = transform.then(state_->current().toPixels);
}

void Canvas::clip(const Rect& rect) {
    // traceRect() can return without touching the old path, which must not become the clip.
    cairo_new_path(state_->context());
    state_->traceRect(rect);  // clips everything if this sets no path
    cairo_clip(state_->context());
}

void Canvas::clip(const Path& path) {
    state_->trace(path);
    cairo_clip(state_->context());
}

Color Canvas::fillColor() const { return state_->current().fill; }
void Canvas::setFillColor(Color color) { state_->current().fill = color; }
Color Canvas::strokeColor() const { return state_->current().stroke; }
void Canvas::setStrokeColor(Color color) { state_->current().stroke = color; }
double Canvas::lineWidth() const { return state_->current().lineWidth; }
void Canvas::setLineWidth(double width) { state_->current().lineWidth = width; }
void Canvas::setRoundCaps(bool round) { state_->current().roundCaps = round; }
BlendMode Canvas::blendMode() const { return state_->current().blendMode; }
void Canvas::setBlendMode(BlendMode mode) { state_->current().blendMode = mode; }
double Canvas::alpha() const { return state_->current().alpha; }
void Canvas::setAlpha(double alpha) { state_->current().alpha = alpha; }

void Canvas::fill(const Rect& rect) {
    if (!state_->traceRect(rect)) return;
    state_->setColor(fillColor());
    cairo_fill(state_->context());
}

void Canvas::fill(const Path& path) {
    if (!state_->trace(path)) return;
    state_->setColor(fillColor());
    cairo_fill(state_->context());
}

void Canvas::fillEllipse(const Rect& rect) {
    if (!rect.isEmpty()) fill(Path::ellipse(rect));
}

// The transform applies to the width of the line, too.
void Canvas::stroke(const Path& path) {
    const Transform& map = toPixels();
    // The negated comparison refuses a width of NaN, too. A matrix without an inverse would put
    // the Cairo context into an error state.
    if (!(lineWidth() > 0) || !hasInverse(map) || !state_->trace(path)) return;
    cairo_t* target = state_->context();
    cairo_set_line_width(target, lineWidth());
    cairo_set_line_cap(target, state_->current().roundCaps ? CAIRO_LINE_CAP_ROUND : CAIRO_LINE_CAP_BUTT);
    state_->setColor(strokeColor());
    // The path is already in pixels, so the matrix set now affects only the pen, which needs no
    // translation. The old matrix has to return before the next path is traced.
    cairo_matrix_t matrix, before;
    cairo_get_matrix(target, &before);
    cairo_matrix_init(&matrix, map.a, map.b, map.c, map.d, 0, 0);
    cairo_set_matrix(target, &matrix);
    cairo_stroke(target);
    cairo_set_matrix(target, &before);
}

void Canvas::strokeEllipse(const Rect& rect) {
    if (!rect.isEmpty()) stroke(Path::ellipse(rect));
}

void Canvas::fillGradient(const Path& shape, const std::vector<Color>& colors, const std::vector<double>& locations,
                          Point start, Point end) {
    if (colors.empty() || !state_->trace(shape)) return;
    Point from = toPixels().apply(start), to = toPixels().apply(end);
    cairo_pattern_t* gradient = cairo_pattern_create_linear(from.x, from.y, to.x, to.y);
    for (size_t i = 0; i < colors.size(); ++i) {
        // Without a location for each color, they are spread evenly: three get 0, 0.5 and 1, and a
        // single one gets 0.
        double place = locations.size() == colors.size() ? locations[i] : i / std::max(colors.size() - 1.0, 1.0);
        cairo_pattern_add_color_stop_rgba(gradient, place, colors[i].red, colors[i].green, colors[i].blue,
                                          colors[i].alpha * alpha());
    }
    state_->setOperator();
    cairo_set_source(state_->context(), gradient);
    cairo_fill(state_->context());
    cairo_pattern_destroy(gradient);
}

bool Canvas::hasDrawn() const { return state_->hasDrawn; }

double Canvas::scale() const { return state_->scale; }

Transform Canvas::toPixels() const { return state_->current().toPixels; }

Rect Canvas::visibleRect() const {
    Rect pixels = state_->visiblePixels();
    if (pixels.isEmpty() || state_->pixelsPerPoint() == 0) return {};
    return toPixels().inverted().apply(pixels);
}

Rect Canvas::aligned(const Rect& rect) const {
    if (!state_->isUpright() || state_->pixelsPerPoint() == 0 || rect.isNull()) return rect;
    // Back in points: at scale 2, an edge at 0.3 becomes pixel 1 and so 0.5, and one at 10.4
    // becomes pixel 21 and so 10.5.
    return toPixels().inverted().apply(state_->pixelRect(rect));
}

void Canvas::beginGroup(const Rect& area) {
    Rect pixels = toPixels().apply(area).integral().intersection(state_->visiblePixels());
    if (pixels.isEmpty()) pixels = {};
    // Extended to whole blocks of 4 × 4 pixels, since drawBackdrop() reads these.
    int left = int(std::floor(pixels.minX() / 4)) * 4, top = int(std::floor(pixels.minY() / 4)) * 4;
    // Pixels 5 to 18 become 4 to 20, for example.
    int right = int(std::ceil(pixels.maxX() / 4)) * 4, bottom = int(std::ceil(pixels.maxY() / 4)) * 4;
    auto bitmap = make<Bitmap>(PixelMemory::newSurface(right - left, bottom - top, false, PixelMemory::Use::brief));
    // Lets the group be drawn, and later be used as a source, in the pixel coordinates of the
    // whole canvas.
    cairo_surface_set_device_offset(bitmap->surface(), -left, -top);
    cairo_t* context = cairo_create(bitmap->surface());
    // The clip leaves out the pixels that were added only to complete the blocks.
    cairo_rectangle(context, pixels.x, pixels.y, pixels.width, pixels.height);
    cairo_clip(context);
    state_->levels.push_back({std::move(bitmap), context, left, top, state_->states.size()});
    // Alpha, blend mode and round caps aren't taken over from outside; endGroup() gets an opacity
    // and a mode for the group as a whole.
    state_->states.push_back(
        {.toPixels = toPixels(), .fill = fillColor(), .stroke = strokeColor(), .lineWidth = lineWidth()});
}

void Canvas::endGroup(double opacity, BlendMode mode, const Path* shape) {
    if (state_->levels.size() < 2) fatal("Canvas::endGroup() was called without beginGroup()");
    // Both stacks are cut back first, which also drops saves that weren't restored in the group.
    // `shape` is then traced with the transform outside the group.
    State::Level group = std::move(state_->levels.back());
    state_->levels.pop_back();
    state_->states.resize(group.statesBefore);
    cairo_destroy(group.context);

    cairo_t* target = state_->context();
    cairo_save(target);
    if (group.bitmap->width() > 0 && (!shape || state_->trace(*shape))) {
        if (shape) cairo_clip(target);
        cairo_new_path(target);
        cairo_rectangle(target, group.x, group.y, group.bitmap->width(), group.bitmap->height());
        cairo_set_operator(target, operatorFor(mode));
        cairo_set_source_surface(target, group.bitmap->surface(), 0, 0);
        if (opacity < 1) {
            cairo_clip(target);
            cairo_paint_with_alpha(target, opacity);
        } else {
            cairo_fill(target);
        }
    }
    cairo_restore(target);
}

Ref<Image> render(Size size, double scale, const std::function<void(Canvas&)>& draw) {
    // The subtraction keeps a rounding error from adding a pixel: 30.0000001 gives 30, while 30.1
    // gives 31.
    auto pixels = [&](double length) { return pixelNumber(std::ceil(length * scale - 1e-6)); };
    auto bitmap = make<Bitmap>(pixels(size.width), pixels(size.height));
    if (bitmap->width() > 0 && bitmap->height() > 0) {
        // Ends before the image is made, so that its destructor has called pixelsChanged() by
        // then.
        Canvas canvas(bitmap, scale);
        draw(canvas);
    }
    return make<Image>(bitmap, scale);
}

}  // namespace ui
