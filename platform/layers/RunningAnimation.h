#pragma once

#include <memory>
#include <vector>

#include "platform/graphics/Image.h"
#include "platform/layers/Animation.h"
#include "platform/layers/BasicAnimation.h"

namespace ui {

class AnimationGroup;

// An animation that was added to a layer, with its timing and the groups that wait for its end.
struct RunningAnimation {
    std::string key;
    BasicAnimation basic;  // `from` is always set
    double begin = 0;
    Curve curve = Curve::linear;
    std::optional<Spring> spring;
    bool isImplicit = false;  // created by a change of the property: the next change replaces or ends it
    bool allowsTouches = true;
    bool hasEnded = false;          // kept because of holdsEnd
    Ref<Image> previousAppearance;  // for crossDissolve(): the layer's previous appearance, which fades out
    std::shared_ptr<AnimationGroup> transaction;
    std::shared_ptr<AnimationGroup> changes;  // of the animate() call that created it for a view, else null

    double end() const;  // infinity if it repeats
    double fraction(double now) const;
    AnimatedValue value(const AnimatedValue& model) const;  // the current value
};

using RunningAnimations = std::unique_ptr<std::vector<RunningAnimation>>;

bool isMoving(const RunningAnimations& animations);
bool movesForever(const RunningAnimations& animations);

// The shown value of a property: that of its latest animation, or else `model`.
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
    return model || color.alpha > 0 ? std::optional(color) : std::nullopt;
}

}  // namespace ui
