/*
 * Draws a translucent ring and leaves the turning to a layer animation. start() and stop() flip
 * isAnimating_, add or remove that animation and, if hidesWhenStopped_ is set, show or hide the
 * view; repeated calls have no effect.
 */
#include "platform/controls/ActivityIndicator.h"

#include <numbers>

#include "platform/graphics/Canvas.h"
#include "platform/layers/Animation.h"

namespace ui {

namespace {

constexpr double side = 20;
constexpr double fullTurn = 2 * std::numbers::pi;

}  // namespace

ActivityIndicator::ActivityIndicator() : View({0, 0, side, side}) {
    // Matches the defaults: hidesWhenStopped_ is true and nothing is turning yet.
    View::setHidden(true);
    setUserInteractionEnabled(false);
}

void ActivityIndicator::setColor(Color color) {
    if (color == color_) return;
    color_ = color;
    setNeedsDisplay();
}

void ActivityIndicator::setHidesWhenStopped(bool hides) {
    hidesWhenStopped_ = hides;
    // During the animation only the flag changes; stop() reads it later.
    if (!isAnimating_) setHidden(hides);
}

void ActivityIndicator::start() {
    if (isAnimating_) return;
    isAnimating_ = true;
    if (hidesWhenStopped_) setHidden(false);
    rotateForever(layer(), "turning");
}

void ActivityIndicator::stop() {
    if (!isAnimating_) return;
    isAnimating_ = false;
    layer().removeAnimation("turning");
    if (hidesWhenStopped_) setHidden(true);
}

Size ActivityIndicator::sizeThatFits(Size) { return {side, side}; }

Size ActivityIndicator::intrinsicContentSize() { return {side, side}; }

// Draws a ring that fades out toward its tail. It consists of translucent arcs that all end at the head, since adjacent
// arcs would have visible seams.
void ActivityIndicator::draw(Canvas& canvas) {
    constexpr int steps = 36;
    constexpr double gap = fullTurn / 8;
    Rect area = bounds();
    double diameter = std::min({area.width, area.height, side});
    double lineWidth = diameter / 8;
    canvas.setLineWidth(lineWidth);
    canvas.setRoundCaps(true);
    for (int step = 0; step < steps; ++step) {
        double covered = color_.alpha * step / steps, wanted = color_.alpha * (step + 1) / steps;
        // Painting alpha x over `covered` gives covered + (1 - covered) * x, which is solved here
        // for `wanted`. With an opaque color, step 18 finds 0.5 and paints 1/18 to reach 19/36;
        // the last step paints 1.
        canvas.setStrokeColor(color_.withAlpha((wanted - covered) / (1 - covered)));
        Path arc;
        arc.arc(area.center(), (diameter - lineWidth) / 2, gap + (fullTurn - gap) * step / steps, fullTurn);
        canvas.stroke(arc);
    }
}

}  // namespace ui
