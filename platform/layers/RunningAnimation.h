#pragma once

#include <memory>
#include <vector>

#include "platform/graphics/Image.h"
#include "platform/layers/Animation.h"
#include "platform/layers/BasicAnimation.h"

namespace ui {

class AnimationGroup;

// An animation on its layer, with its timing and with those who wait for its end.
struct RunningAnimation {
    std::string key;
    BasicAnimation basic;  // its start value is always there
    double begin = 0;
    Curve curve = Curve::linear;
    std::optional<Spring> spring;
    bool followsModel = false;  // made by a change of the model: the next change ends it or takes over
    bool allowsTouches = true;
    bool hasEnded = false;  // still there, since it holds its end
    Ref<Image> oldLook;     // fades away over the layer
    std::shared_ptr<AnimationGroup> transaction;
    std::shared_ptr<AnimationGroup> changes;  // of the animate call that made it

    double end() const;  // infinite for one that repeats
    double fraction(double now) const;
    AnimatedValue value(const AnimatedValue& model) const;  // at this moment
};

using RunningAnimations = std::unique_ptr<std::vector<RunningAnimation>>;

bool isMoving(const RunningAnimations& animations);
bool movesForever(const RunningAnimations& animations);

// What is shown of a property: as its latest animation says, else as the model does.
template <class T>
T shownValue(const RunningAnimations& animations, std::string_view property, const T& model) {
    if (!animations) return model;
    for (auto each = animations->rbegin(); each != animations->rend(); ++each) {
        if (each->basic.property != property) continue;
        AnimatedValue value = each->value(model);
        if (const T* shown = std::get_if<T>(&value)) return *shown;
    }
    return model;
}

inline std::optional<Color> shownValue(const RunningAnimations& animations, std::string_view property,
                                       const std::optional<Color>& model) {
    if (!animations) return model;
    Color color = shownValue(animations, property, model.value_or(Color::clear()));
    return color.alpha > 0 ? std::optional(color) : model;
}

}  // namespace ui
