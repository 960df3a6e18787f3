/*
 * Draws a path with an optional fill and stroke whose values can be animated. The setters ignore
 * equal values, and otherwise announce the change with willChange() or setNeedsDisplay(). draw()
 * and drawnArea() read these values through shown(), while modelValue() supplies the ones that
 * were set.
 */
#include "platform/layers/ShapeLayer.h"

namespace ui {

void ShapeLayer::setPath(std::optional<Path> path) {
    if (path == path_) return;
    path_ = std::move(path);
    setNeedsDisplay();
}

void ShapeLayer::setFillColor(std::optional<Color> color) {
    if (color == fillColor_) return;
    // Must come before the assignment, while modelValue() still returns the old color. The other
    // setters that call willChange() keep this order too.
    willChange("fillColor");
    fillColor_ = color;
}

void ShapeLayer::setStrokeColor(std::optional<Color> color) {
    if (color == strokeColor_) return;
    willChange("strokeColor");
    strokeColor_ = color;
}

void ShapeLayer::setLineWidth(double width) {
    if (width == lineWidth_) return;
    willChange("lineWidth");
    lineWidth_ = width;
}

void ShapeLayer::setStrokeStart(double fraction) {
    if (fraction == strokeStart_) return;
    willChange("strokeStart");
    strokeStart_ = fraction;
}

void ShapeLayer::setStrokeEnd(double fraction) {
    if (fraction == strokeEnd_) return;
    willChange("strokeEnd");
    strokeEnd_ = fraction;
}

void ShapeLayer::setRoundCaps(bool round) {
    if (round == roundCaps_) return;
    roundCaps_ = round;
    setNeedsDisplay();
}

AnimatedValue ShapeLayer::modelValue(std::string_view property) const {
    // A missing path or color becomes an empty or clear one, so that std::get in draw() finds the
    // type it expects.
    if (property == "path") return path_.value_or(Path());
    if (property == "fillColor") return fillColor_.value_or(Color::clear());
    if (property == "strokeColor") return strokeColor_.value_or(Color::clear());
    if (property == "lineWidth") return lineWidth_;
    if (property == "strokeStart") return strokeStart_;
    if (property == "strokeEnd") return strokeEnd_;
    return Layer::modelValue(property);
}

Rect ShapeLayer::drawnArea() const {
    Rect path = std::get<Path>(shown("path")).bounds();
    // A stroke extends by half its width to each side of the path: a width of 4 gives insets of
    // -2, which enlarge the area.
    double line = shownNumber("lineWidth") / 2;
    return path.offset(-bounds().x, -bounds().y).inset(EdgeInsets{-line, -line, -line, -line});
}

void ShapeLayer::draw(Canvas& canvas) {
    Path path = std::get<Path>(shown("path"));
    if (path.isEmpty()) return;
    Color fill = std::get<Color>(shown("fillColor")), stroke = std::get<Color>(shown("strokeColor"));
    if (fill.alpha > 0) {
        canvas.setFillColor(fill);
        canvas.fill(path);
    }
    double start = shownNumber("strokeStart"), end = shownNumber("strokeEnd"), width = shownNumber("lineWidth");
    // An empty range, such as from 0.5 to 0.5, draws no stroke.
    if (!(stroke.alpha > 0 && width > 0 && end > start)) return;
    canvas.setStrokeColor(stroke);
    canvas.setLineWidth(width);
    canvas.setRoundCaps(roundCaps_);
    canvas.stroke(start > 0 || end < 1 ? path.trimmed(start, end) : path);
}

}  // namespace ui
