#pragma once

#include <functional>
#include <optional>
#include <string_view>

namespace ui {

class Layer;

enum class Curve { easeInOut, easeIn, easeOut, linear };

double eased(Curve curve, double fraction);  // the progress after this fraction of the duration

struct Spring {
    double damping = 1;
    double velocity = 0;  // at the start; 1: the whole animated distance in a second
};

struct AnimationOptions {
    double delay = 0;
    Curve curve = Curve::easeInOut;
    std::optional<Spring> spring;
    bool allowsTouches = false;
    bool laysOutSubviews = false;  // lays out changed views in the animation, so that their subviews animate, too
};

using AnimationCompletion = std::function<void(bool finished)>;  // false if an animation was replaced or removed

inline constexpr double barAnimationDuration = 0.2;

// Calls `changes` at once. Properties of views that it sets animate from the shown value to the new one.
void animate(double duration, const std::function<void()>& changes, AnimationCompletion completion = {});
void animate(double duration, const AnimationOptions& options, const std::function<void()>& changes,
             AnimationCompletion completion = {});

// Rotates the layer once per second, as in a spinner, until removeAnimation(key) is called.
void rotateForever(Layer& layer, std::string_view key, std::optional<double> beginTime = {});

// Calls `changes` without animating them, even inside animate(). Only Layer::add() still starts animations.
void withoutAnimation(const std::function<void()>& changes);
bool animationsEnabled();

// Called by View::setNeedsLayout(). An animation with laysOutSubviews lays out the view before animate() returns.
void addToAnimatedLayout(Layer& layer);

// Calls `changes` at once, and fades out an image of the layer's previous appearance on top of the layer.
void crossDissolve(Layer& layer, double duration, const std::function<void()>& changes);

}  // namespace ui
