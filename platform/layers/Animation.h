#pragma once

#include <functional>
#include <optional>
#include <string_view>

namespace ui {

class Layer;

enum class Curve { easeInOut, easeIn, easeOut, linear };

double eased(Curve curve, double fraction);  // how much of the way is done after this part of the time

struct Spring {
    double damping = 1;
    double velocity = 0;  // whole distances per second
};

struct AnimationOptions {
    double delay = 0;
    Curve curve = Curve::easeInOut;
    std::optional<Spring> spring;
    bool allowsTouches = false;
    bool laysOutSubviews = false;  // marked layout of the touched views is done, and moves along, before the call ends
};

using AnimationCompletion = std::function<void(bool finished)>;

inline constexpr double barAnimationDuration = 0.2;

// Runs the changes now. Everything they set on views goes from what is shown to its new value over the duration.
void animate(double duration, const std::function<void()>& changes, AnimationCompletion completion = {});
void animate(double duration, const AnimationOptions& options, const std::function<void()>& changes,
             AnimationCompletion completion = {});

// Rotates the layer once per second, as in a spinner, until the animation of this key is removed.
void rotateForever(Layer& layer, std::string_view key, std::optional<double> beginTime = {});

void withoutAnimation(const std::function<void()>& changes);  // wins over every animation around it
bool animationsEnabled();

// For views: this one's owner was marked for layout. An animation that lays out subviews does it before its call ends.
void layOutWithAnimation(Layer& layer);

// Runs the changes now and fades a picture of the layer's old look away.
void crossDissolve(Layer& layer, double duration, const std::function<void()>& changes);

}  // namespace ui
