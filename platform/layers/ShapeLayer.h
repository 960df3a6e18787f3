#pragma once

#include "platform/layers/Layer.h"

namespace ui {

// Fills and strokes a path, or strokes only a part of it, such as for a progress ring.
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
    double strokeStart() const { return strokeStart_; }  // a fraction of the path's length, like strokeEnd()
    void setStrokeStart(double fraction);
    double strokeEnd() const { return strokeEnd_; }
    void setStrokeEnd(double fraction);
    bool roundCaps() const { return roundCaps_; }
    void setRoundCaps(bool round);

    void draw(Canvas& canvas) override;

protected:
    AnimatedValue modelValue(std::string_view property) const override;
    Rect drawnArea() const override;

private:
    std::optional<Path> path_;
    std::optional<Color> fillColor_;
    std::optional<Color> strokeColor_;
    double lineWidth_ = 1;
    double strokeStart_ = 0;
    double strokeEnd_ = 1;
    bool roundCaps_ = false;
};

}  // namespace ui
