#pragma once

#include <functional>
#include <vector>

#include "platform/controllers/Presentation.h"
#include "quellan/Kit.h"

namespace quellan {

enum class AnimationTaskTransitionPhase {
    start,   // nothing has moved yet
    during,  // inside the animation, so that changes move along
    finish   // everything has arrived
};

// An animator that lets others take part, such as a page that hides the cell which a card springs out of.
class AnimatedTransitionWithTasks : public ui::Object, public virtual ui::AnimatedTransitioning {
public:
    void addTask(std::function<void()> task, AnimationTaskTransitionPhase phase);

protected:
    void runTasks(AnimationTaskTransitionPhase phase);  // in the order they were added; the finish drops them all

private:
    struct TaskAction {
        std::function<void()> task;
        AnimationTaskTransitionPhase phase;
    };

    std::vector<TaskAction> tasks_;
};

}  // namespace quellan
