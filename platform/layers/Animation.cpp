/*
 * Runs a closure of changes inside an AnimationScope, which the engine consults when a property
 * changes. An animate() call has two groups: one counts its animations for the completion, the
 * other nests in the enclosing transaction. Both stay open until the changes and the layout pass
 * are done, so neither can finish while more animations may start.
 */
#include "platform/layers/Animation.h"

#include <algorithm>
#include <numbers>

#include "platform/graphics/Screen.h"
#include "platform/layers/AnimationEngine.h"
#include "platform/layers/LayerParts.h"

namespace ui {

namespace {

// Layout may append further layers to the vector, by addToAnimatedLayout().
void layOut(const std::vector<Weak<Layer>>& layers) {
    // Goes by index and reads the size anew each time, because an append may move the vector's
    // elements.
    for (size_t index = 0; index < layers.size(); ++index) {
        auto layer = layers[index].lock();
        if (layer && layer->owner()) layer->owner()->layoutIfNeeded();
    }
}

}  // namespace

void animate(double duration, const std::function<void()>& changes, AnimationCompletion completion) {
    animate(duration, AnimationOptions{}, changes, std::move(completion));
}

void animate(double duration, const AnimationOptions& options, const std::function<void()>& changes,
             AnimationCompletion completion) {
    auto group = std::make_shared<AnimationGroup>();
    auto transaction = std::make_shared<AnimationGroup>(AnimationScope::currentTransaction());
    std::vector<Weak<Layer>> marked;
    {
        AnimationScope scope;
        scope.duration = std::max(0.0, duration);
        scope.options = options;
        scope.options.delay = std::max(0.0, options.delay);
        scope.transaction = transaction;
        scope.changes = group;
        if (options.laysOutSubviews) scope.layersToLayOut = &marked;
        changes();
        layOut(marked);
    }
    transaction->close();
    // With nothing to animate, the completion still waits as long as an animation would have
    // taken: 0.3 seconds for a delay of 0.1 and a duration of 0.2.
    if (completion && group->isEmpty()) {
        double wait = animationsEnabled() ? std::max(0.0, options.delay) + std::max(0.0, duration) : 0;
        MainQueue::after(wait, [completion = std::move(completion)] { completion(true); });
    } else if (completion) {
        // Has to precede group->close(), which hands over only the completions registered so far.
        group->onEnd(std::move(completion));
    }
    group->close();
}

void rotateForever(Layer& layer, std::string_view key, std::optional<double> beginTime) {
    // A full turn looks like no turn, so the jump back to 0 at each repetition is invisible.
    constexpr double fullTurn = 2 * std::numbers::pi;
    layer.add({.property = "transform.rotation.z",
               .from = 0.0,
               .to = fullTurn,
               .duration = 1,
               .repeats = true,
               .beginTime = beginTime},
              key);
}

void withoutAnimation(const std::function<void()>& changes) {
    // The scope inherits everything else, and scopes nested in it inherit isEnabled, so an
    // animate() call within `changes` doesn't animate either.
    AnimationScope scope;
    scope.isEnabled = false;
    changes();
}

bool animationsEnabled() { return !AnimationScope::current() || AnimationScope::current()->isEnabled; }

void crossDissolve(Layer& layer, double duration, const std::function<void()>& changes) {
    bool fades = animationsEnabled() && duration > 0;
    Ref<Layer> retained = layer;  // `changes` may release the layer
    // Taken before `changes` runs, while the layer still has its old look.
    Ref<Image> previousAppearance = fades ? layer.snapshot(Screen::main().scale()) : nullptr;
    withoutAnimation(changes);
    if (!fades) return;

    RunningAnimation animation;
    animation.key = animation.basic.property = painted("crossDissolve");
    animation.basic.from = 1.0;
    animation.basic.to = 0.0;
    animation.basic.duration = duration;
    animation.previousAppearance = previousAppearance;
    // Started directly, so it runs although the changes were made with animations disabled. It
    // counts for the current transaction, but not for the completion of an enclosing animate().
    AnimationEngine::shared().start(layer, std::move(animation));
}

void addToAnimatedLayout(Layer& layer) {
    const AnimationScope* scope = AnimationScope::current();
    if (scope && scope->layersToLayOut) scope->layersToLayOut->emplace_back(layer);
}

}  // namespace ui
