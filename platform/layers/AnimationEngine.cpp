/*
 * Turns property changes into running animations and ends them when their time has come.
 * propertyWillChange() decides whether a change animates, start() registers the animation with its
 * layer and groups, and a step of the main queue calls endAnimations(), which finishes those that
 * are due and plans the next wake-up. Groups form a chain: a group that is closed and has nothing
 * running posts its completions and then ends its parent. The current scope is a static pointer,
 * so scopes must be destroyed in the reverse order of their creation.
 */
#include "platform/layers/AnimationEngine.h"

#include <algorithm>
#include <limits>

#include "platform/layers/LayerParts.h"
#include "platform/layers/Transaction.h"

namespace ui {

namespace {

constexpr double instant = 1e-6;  // a tolerance: the clock counts whole microseconds

double now() { return MainQueue::clock()->time(); }

// Requires a layer with an owner.
bool animatesForView(const Layer& layer, std::string_view property) {
    const PaintedProperty* painted = paintedProperty(property);
    return (painted && painted->animatesViews) || layer.owner()->animates(property);
}

// The animation for a change of this property. Its key is the property's name.
RunningAnimation animationOfChange(std::string_view property, const AnimationScope* scope) {
    // `from` and `to` stay unset: start() fills in the shown value, and the end follows the
    // layer's property, which gets its new value only after this.
    RunningAnimation animation;
    animation.key = property;
    animation.isImplicit = true;
    animation.basic.property = property;
    animation.basic.duration = Transaction::duration();
    AnimationOptions options = scope ? scope->options : AnimationOptions{};
    animation.basic.beginTime = now() + options.delay;
    animation.curve = options.curve;
    animation.spring = options.spring;
    return animation;
}

}  // namespace

AnimationGroup::AnimationGroup(std::shared_ptr<AnimationGroup> parent) : parent_(std::move(parent)) {
    if (parent_) parent_->begin();
}

AnimationGroup::~AnimationGroup() {
    if (parent_) parent_->end(false);  // an exception has prevented close()
}

void AnimationGroup::end(bool wasInterrupted) {
    wasInterrupted_ |= wasInterrupted;
    // While the group is open, a count of 0 isn't final, since the next change may begin another
    // animation. One interruption is enough to make all completions receive false.
    if (--running_ == 0 && !isOpen_) finishLater();
}

void AnimationGroup::close() {
    isOpen_ = false;
    if (running_ == 0) finishLater();
}

void AnimationGroup::closeAndRun() {
    isOpen_ = false;
    if (running_ > 0) return;
    // The list is emptied first, so a completion can call onEnd() without changing the vector
    // being iterated. finishLater() then posts what was added.
    for (const auto& completion : std::exchange(completions_, {})) completion(!wasInterrupted_);
    finishLater();
}

void AnimationGroup::finishLater() {
    for (auto& completion : std::exchange(completions_, {})) {
        MainQueue::post([completion = std::move(completion), finished = !wasInterrupted_] { completion(finished); });
    }
    // The parent isn't told of an interruption. Clearing parent_ keeps the destructor from ending
    // it a second time.
    if (auto parent = std::exchange(parent_, nullptr)) parent->end(false);
}

AnimationScope::AnimationScope() {
    // parent_ was initialized from current_ before this body runs, so it is still the enclosing
    // scope.
    if (parent_) {
        isEnabled = parent_->isEnabled;
        duration = parent_->duration;
        options = parent_->options;
        transaction = parent_->transaction;
        changes = parent_->changes;
        layersToLayOut = parent_->layersToLayOut;
    }
    current_ = this;
}

AnimationScope::~AnimationScope() { current_ = parent_; }

std::shared_ptr<AnimationGroup> AnimationScope::currentTransaction() {
    if (current_ && current_->transaction) return current_->transaction;
    return AnimationEngine::shared().turnTransaction();
}

AnimationEngine& AnimationEngine::shared() {
    static auto& engine = *new AnimationEngine;  // never destroyed, since some layers are destroyed late
    return engine;
}

AnimationEngine::AnimationEngine() {
    steps_.push_back(MainQueue::addStep(MainQueue::Step::animations, [this] { endAnimations(); }));
    steps_.push_back(MainQueue::addStep(MainQueue::Step::transaction, [this] {
        // Cleared before the completions run, so that animations they start get a new transaction
        // instead of the closed one.
        if (auto transaction = std::exchange(turnTransaction_, nullptr)) transaction->closeAndRun();
    }));
    steps_.push_back(MainQueue::addStep(MainQueue::Step::drawing, [this] {
        ++frame_;
        if (isMoving_) MainQueue::requestFrame();
    }));
}

std::shared_ptr<AnimationGroup> AnimationEngine::turnTransaction() {
    if (!turnTransaction_) {
        turnTransaction_ = std::make_shared<AnimationGroup>();
        // Requests a turn, as the transaction is closed by a step of the main queue.
        MainQueue::requestTurn();
    }
    return turnTransaction_;
}

// False if the layer or one of its superlayers is hidden or has appeared since the last drawn
// frame. The topmost layer's owner decides the rest; without an owner it counts as on screen.
bool AnimationEngine::isOnScreen(const Layer& layer) {
    const Layer* top = nullptr;
    for (const Layer* each = &layer; each; each = each->superlayer_) {
        if (each->isHidden_ || each->appearedInFrame_ == frame_) return false;
        top = each;
    }
    return !top->owner_ || top->owner_->isOnScreen();
}

void AnimationEngine::propertyWillChange(Layer& layer, std::string_view property) {
    const AnimationScope* scope = AnimationScope::current();
    // A shortcut for the plain case: a view's layer animates only within a scope, and there is no
    // running animation to stop.
    if (!layer.animations_ && !scope && layer.owner_) return;
    if (layer.owner_ && scope && scope->layersToLayOut) scope->layersToLayOut->emplace_back(layer);

    // A delay alone is enough: with duration 0 and delay 0.5, the old value has to stay for half a
    // second.
    bool takesTime = Transaction::duration() > 0 || (animationsEnabled() && scope && scope->options.delay > 0);
    if (takesTime && layer.owner_ && scope && scope->changes && animatesForView(layer, property)) {
        RunningAnimation animation = animationOfChange(property, scope);
        animation.allowsTouches = scope->options.allowsTouches;
        animation.changes = scope->changes;
        start(layer, std::move(animation));
    } else if (takesTime && !layer.owner_ && isOnScreen(layer)) {
        RunningAnimation animation = animationOfChange(property, scope);
        // The layer's own animation replaces all basic settings, including the begin time with the
        // scope's delay.
        if (auto own = layer.implicitAnimation(property)) {
            animation.basic = *std::move(own);
            animation.curve = Curve::linear;
            animation.spring.reset();
        }
        start(layer, std::move(animation));
    } else if (layer.animations_) {
        // The change applies at once, so an earlier implicit animation of the property must go, or
        // it would go on hiding the new value.
        const auto& running = *layer.animations_;
        auto former = std::ranges::find_if(
            running, [&](const auto& each) { return each.isImplicit && each.basic.property == property; });
        if (former != running.end()) stop(layer, std::string(former->key));
    }
}

void AnimationEngine::start(Layer& layer, RunningAnimation animation) {
    BasicAnimation& basic = animation.basic;
    // Read before stop() removes the former animation: if that was to run from 0 to 100 and shows
    // 40, the new one continues from 40.
    if (!basic.from) basic.from = layer.shown(basic.property);
    animation.begin = basic.beginTime.value_or(now());
    stop(layer, animation.key);

    // Repeating animations get no transaction and aren't counted, so no completion waits for them.
    if (!basic.repeats) {
        ++unfinished_;
        animation.transaction = AnimationScope::currentTransaction();
        animation.transaction->begin();
        if (animation.changes) animation.changes->begin();
        bool hasBegun = animation.begin <= now() + instant;
        isMoving_ |= hasBegun;
        // An animation beginning at 10.5 when it is 10 first needs a wake-up at 10.5;
        // endAnimations() then plans the one for its end.
        wakeAt(hasBegun ? animation.end() : animation.begin);
    }
    // Checked after stop(), which may have reset animations_. A layer is in layers_ just while it
    // has this vector.
    if (!layer.animations_) {
        layer.animations_ = std::make_unique<std::vector<RunningAnimation>>();
        layers_.push_back(&layer);
    }
    layer.animations_->push_back(std::move(animation));
    layer.didChange(layer.animations_->back().basic.property);
}

void AnimationEngine::stop(Layer& layer, std::string_view key) {
    if (!layer.animations_) return;
    auto& running = *layer.animations_;
    auto found = std::ranges::find(running, key, &RunningAnimation::key);
    if (found == running.end()) return;
    RunningAnimation stopped = std::move(*found);
    running.erase(found);
    // Setting a property twice in one animate() call replaces the first animation while the group
    // is still open. This isn't an interruption, so the completion can still receive true.
    bool isReplacedByItsOwnCall = stopped.changes && stopped.changes->isOpen();
    finish(stopped, !isReplacedByItsOwnCall);
    layer.didChange(stopped.basic.property);
    forgetIfIdle(layer);
}

void AnimationEngine::stopAll(Layer& layer) {
    while (layer.animations_) stop(layer, std::string(layer.animations_->front().key));
}

void AnimationEngine::finish(RunningAnimation& animation, bool wasInterrupted) {
    auto transaction = std::exchange(animation.transaction, nullptr);
    if (!transaction) return;  // the animation has already ended, or repeats
    --unfinished_;
    // Ended before the transaction, so the completions of animate() are posted ahead of those of
    // the transaction.
    if (auto changes = std::exchange(animation.changes, nullptr)) changes->end(wasInterrupted);
    transaction->end(false);
}

void AnimationEngine::endAnimations() {
    isMoving_ = false;
    if (unfinished_ == 0) return;
    double time = now();
    // Iterates over a copy, because forgetIfIdle() erases layers from layers_.
    for (Layer* layer : std::vector(layers_)) endAnimations(*layer, time);

    double nextChange = std::numeric_limits<double>::infinity();
    for (const Layer* layer : layers_) {
        for (const auto& animation : *layer->animations_) {
            if (!animation.transaction) continue;
            // Only animations that have begun need frames; delayed ones just need the wake-up.
            // With one ending at 10.25 and another beginning at 10.1, that is at 10.1.
            bool hasBegun = animation.begin <= time + instant;
            isMoving_ |= hasBegun;
            nextChange = std::min(nextChange, hasBegun ? animation.end() : animation.begin);
        }
    }
    if (isMoving_) MainQueue::requestFrame();
    if (unfinished_ > 0) wakeAt(nextChange);
}

void AnimationEngine::endAnimations(Layer& layer, double time) {
    auto& running = *layer.animations_;
    for (size_t index = 0; index < running.size();) {
        RunningAnimation& animation = running[index];
        if (!animation.transaction || animation.end() > time + instant) {
            ++index;
            continue;
        }
        finish(animation, false);
        // Copied, because erase() below invalidates the reference.
        std::string property = animation.basic.property;
        if (animation.basic.holdsEnd) {
            // A held animation stays in the vector, but has lost its transaction in finish(), so
            // later passes skip it.
            animation.hasEnded = true;
            ++index;
        } else {
            running.erase(running.begin() + index);
        }
        layer.didChange(property);
    }
    forgetIfIdle(layer);
}

void AnimationEngine::forgetIfIdle(Layer& layer) {
    if (!layer.animations_->empty()) return;
    layer.animations_.reset();
    std::erase(layers_, &layer);
}

void AnimationEngine::wakeAt(double time) {
    // One pending wake-up suffices, the earliest, as endAnimations() plans the next. If one is
    // pending for 10.5, a request for 10.8 is dropped and one for 10.2 replaces it.
    if (wake_ && wake_->isPending()) {
        if (wakeTime_ <= time) return;
        wake_->cancel();
    }
    wakeTime_ = time;
    // The task is empty: it only makes the main queue run a turn, whose steps do the work.
    wake_ = MainQueue::after(time - now(), [] {});
}

}  // namespace ui
