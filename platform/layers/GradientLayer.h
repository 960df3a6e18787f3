/*
 * Declares a layer that draws a linear gradient between two points, which can animate, whereas its
 * colors and locations change at once.
 */
#pragma once

#include "platform/layers/Layer.h"

namespace ui {

// Draws a linear gradient.
class GradientLayer : public Layer {
public:
    const std::optional<std::vector<Color>>& colors() const { return colors_; }
    void setColors(std::optional<std::vector<Color>> colors);
    const std::optional<std::vector<double>>& locations() const { return locations_; }  // nullopt: evenly spaced
    void setLocations(std::optional<std::vector<double>> locations);
    Point startPoint() const { return startPoint_; }  // in fractions of the bounds
    void setStartPoint(Point point);
    Point endPoint() const { return endPoint_; }
    void setEndPoint(Point point);

    void draw(Canvas& canvas) override;

protected:
    AnimatedValue modelValue(std::string_view property) const override;
    bool drawsWith(std::string_view property) const override;
    Rect drawnArea() const override;

private:
    // Without colors, or with an empty list, draw() paints nothing.
    std::optional<std::vector<Color>> colors_;
    std::optional<std::vector<double>> locations_;
    // By default the gradient runs along the vertical center line, from y = 0 to the full height.
    Point startPoint_{0.5, 0};
    Point endPoint_{0.5, 1};
};

}  // namespace ui
