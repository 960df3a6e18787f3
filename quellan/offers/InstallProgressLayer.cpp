/*
 * Fills the layer with a translucent color and then cuts holes into it: a ring, a sector for the
 * progress and at last a disc that grows beyond the corners. The size of each hole is read from an
 * animated number whenever the layer is drawn, so the animation methods only attach animations and
 * draw() does the rest. All measures are derived from the bounds.
 */
#include "quellan/offers/InstallProgressLayer.h"

#include <algorithm>
#include <cmath>

namespace quellan {

namespace {

constexpr std::string_view enterProgress = "enterProgress", progressKey = "progress", exitProgress = "exitProgress";

// The end value is held because the number itself is never set: otherwise the hole would close
// again when its animation ends.
ui::BasicAnimation opening(std::string_view property, double duration) {
    return {.property = std::string(property), .from = 0.0, .to = 1.0, .duration = duration, .holdsEnd = true};
}

ui::Rect square(ui::Point middle, double radius) {
    return {middle.x - radius, middle.y - radius, 2 * radius, 2 * radius};
}

}  // namespace

// Animation.

void InstallProgressLayer::addEnterAnimation() {
    add(opening(enterProgress, enterAnimationDuration), "enterAnimation");
}

// Removes the ring, since the hole that grows now has the ring's size at first.
void InstallProgressLayer::addExitAnimation() {
    removeAllAnimations();
    add(opening(exitProgress, exitAnimationDuration), "exitAnimation");
}

std::optional<ui::BasicAnimation> InstallProgressLayer::implicitAnimation(std::string_view property) {
    if (property != progressKey) return Layer::implicitAnimation(property);
    return ui::BasicAnimation{.property = std::string(progressKey), .duration = progressAnimationDuration};
}

// Layout.

ui::Rect InstallProgressLayer::ringRect() const {
    // In bounds of 60 by 60, the inset is 30 - 18 = 12, which gives a radius of 30 - 12 = 18. The
    // maximum with 0 keeps narrow bounds from giving a negative radius.
    double height = bounds().height, inset = std::ceil(height * 0.5) - std::ceil(height * 0.6 * 0.5);
    return square(bounds().center(), std::max(std::min(bounds().width, height) / 2 - inset, 0.0));
}

double InstallProgressLayer::lineWidth() const { return std::ceil(bounds().height * 0.08); }

// With a height of 60, the line is 5 wide, so the outer edge is at 18 + 2 = 20.
double InstallProgressLayer::ringRadius() const { return ringRect().width / 2 + std::floor(lineWidth() / 2); }

// Drawing.

void InstallProgressLayer::draw(ui::Canvas& canvas) {
    canvas.setFillColor(stageColor);
    canvas.fill(bounds());
    // From here on, shapes erase the dark color instead of painting over it.
    canvas.setBlendMode(ui::BlendMode::clear);
    if (shownNumber(enterProgress) > 0) drawRing(canvas);
    if (shownNumber(progressKey) > 0) drawProgress(canvas);
    if (shownNumber(exitProgress) > 0) drawExit(canvas);
    canvas.setBlendMode(ui::BlendMode::normal);
}

void InstallProgressLayer::drawRing(ui::Canvas& canvas) const {
    // With the numbers above, the radius goes from 18 - 20 = -2 over 8 at half time to 18, so
    // nothing is drawn at the very start.
    double radius = ringRect().width / 2 - ringRadius() * (1 - shownNumber(enterProgress));
    if (!(radius > 0)) return;
    canvas.setLineWidth(lineWidth());
    canvas.strokeEllipse(square(bounds().center(), radius));
}

void InstallProgressLayer::drawProgress(ui::Canvas& canvas) const {
    ui::Point middle = bounds().center();
    // Progress above 1 is drawn as a full turn, and 0.25 as a quarter.
    double turn = 2 * std::numbers::pi * std::min(shownNumber(progressKey), 1.0);
    ui::Path wedge;
    wedge.moveTo(middle);
    wedge.arc(middle, ringRect().width / 2, originAngle, originAngle + turn);
    wedge.close();
    canvas.fill(wedge);
}

void InstallProgressLayer::drawExit(ui::Canvas& canvas) const {
    // Half the diagonal of a square is its side divided by the root of 2: for 60, this is 43 when
    // rounded up, enough to reach the corners.
    double side = std::max(bounds().width, bounds().height), halfDiagonal = std::ceil(side / std::numbers::sqrt2);
    canvas.fillEllipse(square(bounds().center(), std::lerp(ringRadius(), halfDiagonal, shownNumber(exitProgress))));
}

}  // namespace quellan
