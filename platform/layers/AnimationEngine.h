#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "platform/base/MainQueue.h"
#include "platform/layers/Animation.h"
#include "platform/layers/Layer.h"
#include "platform/layers/RunningAnimation.h"

namespace ui {

// Counts the running animations of a transaction or an animate() call, and calls its completions when all have ended.
class AnimationGroup {
public:
    explicit AnimationGroup(std::shared_ptr<AnimationGroup> parent = {});  // `parent` ends after this group
    ~AnimationGroup();
    AnimationGroup(const AnimationGroup&) = delete;
    AnimationGroup& operator=(const AnimationGroup&) = delete;

    void onEnd(AnimationCompletion completion) { completions_.push_back(std::move(completion)); }
    void begin() { ++running_; }
    void end(bool wasInterrupted);

    bool isOpen() const { return isOpen_; }
    bool isEmpty() const { return running_ == 0; }

    // Call one of these after the last begin(). If no animation is running, close() calls the completions in the next
    // turn, and closeAndRun() at once.
    void close();
    void closeAndRun();

private:
    void finishLater();

    std::shared_ptr<AnimationGroup> parent_;
    std::vector<AnimationCompletion> completions_;
    int running_ = 0;
    bool isOpen_ = true;
    bool wasInterrupted_ = false;
};

// The animation settings while a closure with changes runs. Initially those of the enclosing scope.
struct AnimationScope {
    AnimationScope();
    ~AnimationScope();
    AnimationScope(const AnimationScope&) = delete;
    AnimationScope& operator=(const AnimationScope&) = delete;

    static const AnimationScope* current() { return current_; }
    static std::shared_ptr<AnimationGroup> currentTransaction();  // by default that of the main queue's present turn

    bool isEnabled = true;
    double duration = 0.25;
    AnimationOptions options;
    std::shared_ptr<AnimationGroup> transaction;
    std::shared_ptr<AnimationGroup> changes;  // the animations of the current animate() call, else null
    std::vector<Weak<Layer>>* layersToLayOut = nullptr;

private:
    static inline const AnimationScope* current_ = nullptr;

    const AnimationScope* const parent_ = current_;
};

// Starts and ends the animations of all layers. The values in between are computed on demand by RunningAnimation.
class AnimationEngine {
public:
    static AnimationEngine& shared();

    // The number of drawn frames. A layer that appeared after the last one was not visible yet, so it doesn't animate.
    static unsigned frame() { return frame_; }

    void propertyWillChange(Layer& layer, std::string_view property);
    void start(Layer& layer, RunningAnimation animation);
    void stop(Layer& layer, std::string_view key);
    void stopAll(Layer& layer);

    std::shared_ptr<AnimationGroup> turnTransaction();

private:
    AnimationEngine();

    static bool isOnScreen(const Layer& layer);

    void endAnimations();
    void endAnimations(Layer& layer, double now);
    void wakeAt(double time);
    void finish(RunningAnimation& animation, bool wasInterrupted);
    void forgetIfIdle(Layer& layer);

    static inline unsigned frame_ = 0;

    std::vector<Layer*> layers_;  // with animations
    int unfinished_ = 0;          // number of animations that will end, unlike repeating ones
    bool isMoving_ = false;       // whether an animation counted by unfinished_ has begun
    Ref<Task> wake_;
    double wakeTime_ = 0;
    std::shared_ptr<AnimationGroup> turnTransaction_;
    std::vector<Subscription> steps_;
};

}  // namespace ui
