#pragma once

#include <numbers>

#include "platform/layers/Layer.h"
#include "quellan/Kit.h"

namespace quellan {

// Darkens the icon of an app that is being installed. First a ring is cut out of the dark area, then a sector inside
// the ring grows with the progress, and finally the whole area is cut out. Each step is an animated number from 0 to 1.
class InstallProgressLayer : public ui::Layer {
public:
    static constexpr double progressAnimationDuration = 0.4;
    static constexpr double enterAnimationDuration = 0.3;
    static constexpr double exitAnimationDuration = 0.3;

    ui::Color stageColor = ui::Color::black().withAlpha(0.65);
    double originAngle = 3 * std::numbers::pi / 2;  // where the sector starts: at the top

    double progress() const { return number("progress"); }
    void setProgress(double progress) { setNumber("progress", progress); }
    void addEnterAnimation();
    void addExitAnimation();  // at its end, the layer is fully transparent

    ui::Rect ringRect() const;  // bounds of the ring's center line

    std::optional<ui::BasicAnimation> implicitAnimation(std::string_view property) override;
    void draw(ui::Canvas& canvas) override;

private:
    double lineWidth() const;
    double ringRadius() const;  // of the ring's outer edge

    void drawRing(ui::Canvas& canvas) const;
    void drawProgress(ui::Canvas& canvas) const;
    void drawExit(ui::Canvas& canvas) const;
};

}  // namespace quellan
