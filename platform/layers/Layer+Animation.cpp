#include <algorithm>
#include <array>
#include <cmath>

#include "platform/layers/AnimationEngine.h"
#include "platform/layers/Layer.h"
#include "platform/layers/LayerParts.h"
#include "platform/layers/RunningAnimation.h"

namespace ui {

namespace {

// What the painter does by itself. All other properties go into somebody's drawing.
constexpr std::array<std::string_view, 14> paintedProperties = {
    "bounds",      "backgroundColor", "cornerRadius",  "continuousCornerRadius", "borderColor",
    "borderWidth", "shadowColor",     "shadowOpacity", "shadowRadius",           "shadowOffset",
    "shadowPath",  "contentsRect",    "contentsTint",  "crossDissolve"};

double angle(const Transform& transform) { return std::atan2(transform.b, transform.a); }

AnimatedValue colorValue(const std::optional<Color>& color) { return color.value_or(Color::clear()); }

}  // namespace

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

void Layer::willChange(std::string_view property) {
    AnimationEngine::shared().propertyWillChange(*this, property);
    setNeedsDisplay();
}

Rect Layer::drawnArea() const { return {{}, bounds_.size()}; }

void Layer::didChange(std::string_view property) {
    if (drawsWith(property)) setNeedsDisplay();
    if (isPlaceProperty(property)) {
        didChangePlace();
    } else {
        didChange();
    }
}

bool Layer::drawsWith(std::string_view property) const {
    return !isPlaceProperty(property) && std::ranges::find(paintedProperties, property) == paintedProperties.end();
}

AnimatedValue Layer::modelValue(std::string_view property) const {
    const Extras& extras = this->extras();
    if (property == "position") return position_;
    if (property == "bounds") return bounds_;
    if (property == "opacity") return opacity_;
    if (property == "transform") return extras.transform;
    if (property == "transform.rotation.z") return angle(extras.transform);
    if (property == "backgroundColor") return colorValue(extras.backgroundColor);
    if (property == "cornerRadius") return extras.cornerRadius;
    if (property == "continuousCornerRadius") return extras.continuousCornerRadius;
    if (property == "borderColor") return colorValue(extras.borderColor);
    if (property == "borderWidth") return extras.borderWidth;
    if (property == "shadowColor") return colorValue(extras.shadowColor);
    if (property == "shadowOpacity") return extras.shadowOpacity;
    if (property == "shadowRadius") return extras.shadowRadius;
    if (property == "shadowOffset") return extras.shadowOffset;
    if (property == "shadowPath") return extras.shadowPath.value_or(Path());
    if (property == "contentsRect") return extras.contentsRect;
    if (property == "contentsTint") return colorValue(extras.contentsTint);
    auto number = std::ranges::find(extras.numbers, property, &std::pair<std::string, double>::first);
    return number == extras.numbers.end() ? 0.0 : number->second;
}

AnimatedValue Layer::shown(std::string_view property) const {
    AnimatedValue model = modelValue(property);
    if (!animations_) return model;
    if (property == "transform") return shownTransform();
    if (property == "transform.rotation.z") return angle(shownTransform());
    return std::visit([&](const auto& value) -> AnimatedValue { return shownValue(animations_, property, value); },
                      model);
}

// Turning by its own name replaces the angle that the transform has.
Transform Layer::shownTransform() const {
    Transform shown = shownValue(animations_, "transform", transform());
    if (!animations_) return shown;
    double turn = shownValue(animations_, "transform.rotation.z", angle(shown)) - angle(shown);
    if (turn == 0) return shown;
    Transform turned = shown.then(Transform::rotation(turn));
    turned.tx = shown.tx;
    turned.ty = shown.ty;
    return turned;
}

Transform Layer::shownToSuperlayer() const {
    if (!animations_) return toSuperlayer();
    Rect bounds = shownValue(animations_, "bounds", bounds_);
    Point position = shownValue(animations_, "position", position_);
    return placement(bounds, position, {position.x - bounds.width / 2, position.y - bounds.height / 2},
                     shownTransform());
}

}  // namespace ui
