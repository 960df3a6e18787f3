/*
 * Fills the layer with a linear gradient. New colors or locations just discard the cached drawing.
 * The two points also pass through willChange() and modelValue(), so that they can animate and
 * draw() reads their current values with shown().
 */
#include "platform/layers/GradientLayer.h"

namespace ui {

void GradientLayer::setColors(std::optional<std::vector<Color>> colors) {
    if (colors == colors_) return;
    colors_ = std::move(colors);
    setNeedsDisplay();
}

void GradientLayer::setLocations(std::optional<std::vector<double>> locations) {
    if (locations == locations_) return;
    locations_ = std::move(locations);
    setNeedsDisplay();
}

void GradientLayer::setStartPoint(Point point) {
    if (point == startPoint_) return;
    // Must come before the assignment, so that the engine is told while modelValue() still returns
    // the old point.
    willChange("startPoint");
    startPoint_ = point;
}

void GradientLayer::setEndPoint(Point point) {
    if (point == endPoint_) return;
    willChange("endPoint");
    endPoint_ = point;
}

AnimatedValue GradientLayer::modelValue(std::string_view property) const {
    if (property == "startPoint") return startPoint_;
    if (property == "endPoint") return endPoint_;
    return Layer::modelValue(property);
}

// The gradient fills the shown bounds, so it must be redrawn while they animate.
bool GradientLayer::drawsWith(std::string_view property) const {
    return property == "bounds" || Layer::drawsWith(property);
}

Rect GradientLayer::drawnArea() const { return {{}, std::get<Rect>(shown("bounds")).size()}; }

void GradientLayer::draw(Canvas& canvas) {
    if (!colors_ || colors_->empty()) return;
    Rect area(bounds().origin(), drawnArea().size());
    auto inArea = [&](Point unit) { return Point{area.x + unit.x * area.width, area.y + unit.y * area.height}; };
    // In an area of 200 x 100 at (0, 0), the unit point (0.5, 1) becomes (100, 100). Missing
    // locations are passed as an empty list.
    canvas.fillGradient(Path::rect(area), *colors_, locations_.value_or(std::vector<double>()),
                        inArea(std::get<Point>(shown("startPoint"))), inArea(std::get<Point>(shown("endPoint"))));
}

}  // namespace ui
