/*
 * Connects a layer with its animations. Adding and removing go to the shared AnimationEngine,
 * which also learns of property changes through willChange(). Reading goes the other way: shown()
 * takes the stored value from modelValue() and lets the running animations in animations_ replace
 * it. The stored values stay untouched by this.
 */
#include <algorithm>

#include "platform/layers/AnimationEngine.h"
#include "platform/layers/Layer.h"
#include "platform/layers/LayerParts.h"
#include "platform/layers/RunningAnimation.h"

namespace ui {

void Layer::add(BasicAnimation animation, std::string_view key) {
    RunningAnimation running;
    running.key = key;
    running.basic = std::move(animation);
    AnimationEngine::shared().start(*this, std::move(running));
}

std::optional<BasicAnimation> Layer::animation(std::string_view key) const {
    if (!animations_) return {};
    auto found = std::ranges::find(*animations_, key, &RunningAnimation::key);
    return found == animations_->end() ? std::nullopt : std::optional(found->basic);
}

void Layer::removeAnimation(std::string_view key) { AnimationEngine::shared().stop(*this, key); }
void Layer::removeAllAnimations() { AnimationEngine::shared().stopAll(*this); }

std::optional<BasicAnimation> Layer::implicitAnimation(std::string_view) { return {}; }

bool Layer::blocksTouches() const {
    return animations_ && std::ranges::any_of(*animations_, [](const auto& each) { return !each.allowsTouches; });
}

// Setters call this before they store, so the engine is told while the old value is still
// readable.
void Layer::willChange(std::string_view property) {
    AnimationEngine::shared().propertyWillChange(*this, property);
    setNeedsDisplay();
}

Rect Layer::drawnArea() const { return {{}, bounds_.size()}; }

void Layer::didChange(std::string_view property) {
    if (drawsWith(property)) setNeedsDisplay();
    // A placement change by itself marks only the superlayer, so this layer's version_ stays the
    // same.
    isPlacement(property) ? didChangePlacement() : didChange();
}

bool Layer::drawsWith(std::string_view property) const { return !paintedProperty(property); }

AnimatedValue Layer::modelValue(std::string_view property) const {
    // The table comes first, so a number stored under a painted name is never returned here.
    // Unknown names give 0.
    if (const PaintedProperty* painted = paintedProperty(property)) return painted->modelValue(*this);
    const auto& numbers = extras().numbers;
    auto number = std::ranges::find(numbers, property, &std::pair<std::string, double>::first);
    return number == numbers.end() ? 0.0 : number->second;
}

AnimatedValue Layer::shown(std::string_view property) const {
    AnimatedValue model = modelValue(property);
    if (!animations_) return model;
    if (property == "transform") return shownTransform();
    if (property == "transform.rotation.z") return rotation(shownTransform());
    return std::visit([&](const auto& value) -> AnimatedValue { return shownValue(animations_, property, value); },
                      model);
}

// An animation of "transform.rotation.z" replaces the rotation of the transform.
Transform Layer::shownTransform() const {
    Transform shown = shownValue(animations_, painted("transform"), transform());
    if (!animations_) return shown;
    // With the transform at 0.5 radians and the animation at 1.25, the change is 0.75.
    double change = shownValue(animations_, painted("transform.rotation.z"), rotation(shown)) - rotation(shown);
    if (change == 0) return shown;
    Transform rotated = shown.then(Transform::rotation(change));
    // then() also rotates the translation, so it is put back.
    rotated.tx = shown.tx;
    rotated.ty = shown.ty;
    return rotated;
}

Transform Layer::shownToSuperlayer() const {
    if (!animations_) return toSuperlayer();
    Rect bounds = shownValue(animations_, painted("bounds"), bounds_);
    Point position = shownValue(animations_, painted("position"), position_);
    // frameOrigin_ belongs to the stored values, so the origin is derived from the shown ones:
    // position (100, 50) and size 40 x 20 give (80, 40).
    return placement(bounds, position, {position.x - bounds.width / 2, position.y - bounds.height / 2},
                     shownTransform());
}

}  // namespace ui
