#pragma once

#include <numbers>

#include "platform/layers/Layer.h"
#include "quellan/Kit.h"

namespace quellan {

// A veil over an app's icon while the app is installed. A ring opens in it, a wedge inside the ring grows with the
// progress, and in the end all of it opens. Each of the three is a number up to 1 that animates.
class InstallProgressLayer : public ui::Layer {
public:
    static constexpr double progressAnimationDuration = 0.4;
    static constexpr double enterAnimationDuration = 0.3;
    static constexpr double exitAnimationDuration = 0.3;

    ui::Color stageColor = ui::Color::black().withAlpha(0.65);
    double originAngle = 3 * std::numbers::pi / 2;  // where the wedge begins: at the top

    double progress() const { return number("progress"); }
    void setProgress(double progress) { setNumber("progress", progress); }
    void addEnterAnimation();
    void addExitAnimation();  // after which nothing is left to see

    ui::Rect ringRect() const;  // around the middle line of the ring

    std::optional<ui::BasicAnimation> implicitAnimation(std::string_view property) override;
    void draw(ui::Canvas& canvas) override;

private:
    double lineWidth() const;
    double ringRadius() const;  // of its outer edge

    void drawRing(ui::Canvas& canvas) const;
    void drawProgress(ui::Canvas& canvas) const;
    void drawExit(ui::Canvas& canvas) const;
};

}  // namespace quellan
