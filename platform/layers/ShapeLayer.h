#pragma once

#include "platform/layers/Layer.h"

namespace ui {

// A path, filled and stroked, of which only a part may be stroked yet.
class ShapeLayer : public Layer {
public:
    const std::optional<Path>& path() const { return path_; }
    void setPath(std::optional<Path> path);
    std::optional<Color> fillColor() const { return fillColor_; }
    void setFillColor(std::optional<Color> color);
    std::optional<Color> strokeColor() const { return strokeColor_; }
    void setStrokeColor(std::optional<Color> color);
    double lineWidth() const { return lineWidth_; }
    void setLineWidth(double width);
    double strokeStart() const { return number("strokeStart"); }  // fractions of the length
    void setStrokeStart(double fraction) { setNumber("strokeStart", fraction); }
    double strokeEnd() const { return number("strokeEnd"); }
    void setStrokeEnd(double fraction) { setNumber("strokeEnd", fraction); }
    bool roundCaps() const { return roundCaps_; }
    void setRoundCaps(bool round);

    ShapeLayer();

    void draw(Canvas& canvas) override;

private:
    std::optional<Path> path_;
    std::optional<Color> fillColor_;
    std::optional<Color> strokeColor_;
    double lineWidth_ = 1;
    bool roundCaps_ = false;
};

}  // namespace ui
