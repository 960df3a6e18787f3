#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "platform/base/MainQueue.h"
#include "platform/layers/Animation.h"
#include "platform/layers/Layer.h"
#include "platform/layers/RunningAnimation.h"

namespace ui {

// Animations that are waited for together: those of a transaction, or the changes of one animate call.
class AnimationGroup {
public:
    explicit AnimationGroup(std::shared_ptr<AnimationGroup> around = {});  // which waits for this one as well
    ~AnimationGroup();
    AnimationGroup(const AnimationGroup&) = delete;
    AnimationGroup& operator=(const AnimationGroup&) = delete;

    void onEnd(AnimationCompletion completion) { completions_.push_back(std::move(completion)); }
    void begin() { ++running_; }
    void end(bool wasCutShort);

    bool isOpen() const { return isOpen_; }
    bool isEmpty() const { return running_ == 0; }
    void close();        // nothing more is added; with nothing running the completions come in a later turn
    void closeAndRun();  // with nothing running they run now

private:
    void finishLater();

    std::shared_ptr<AnimationGroup> around_;
    std::vector<AnimationCompletion> completions_;
    int running_ = 0;
    bool isOpen_ = true;
    bool wasCutShort_ = false;
};

// What holds while a closure with changes runs: everything of the scope around it, until it is set otherwise.
struct AnimationScope {
    AnimationScope();
    ~AnimationScope();
    AnimationScope(const AnimationScope&) = delete;
    AnimationScope& operator=(const AnimationScope&) = delete;

    static const AnimationScope* current() { return current_; }
    static std::shared_ptr<AnimationGroup> currentTransaction();  // outside all scopes the turn's

    bool isEnabled = true;
    double duration = 0.25;
    AnimationOptions options;
    std::shared_ptr<AnimationGroup> transaction;
    std::shared_ptr<AnimationGroup> changes;  // only inside animate
    std::vector<Weak<Layer>>* layersToLayOut = nullptr;

private:
    static inline const AnimationScope* current_ = nullptr;

    const AnimationScope* const around_ = current_;
};

// Starts and ends the animations of all layers. What they show in between is worked out when somebody asks.
class AnimationEngine {
public:
    static AnimationEngine& shared();

    // Counts the frames of the screen: a layer that appeared since the last one has nothing to move from.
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
    void finish(RunningAnimation& animation, bool wasCutShort);
    void forgetIfIdle(Layer& layer);

    static inline unsigned frame_ = 0;

    std::vector<Layer*> layers_;  // those with animations
    int unfinished_ = 0;          // animations with an end that is still to come
    bool isMoving_ = false;       // one of those has begun
    Ref<Task> wake_;
    double wakeTime_ = 0;
    std::shared_ptr<AnimationGroup> turnTransaction_;
    std::vector<Subscription> steps_;
};

}  // namespace ui
