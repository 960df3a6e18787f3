#pragma once

#include <functional>
#include <vector>

#include "platform/controllers/Presentation.h"
#include "quellan/Kit.h"

namespace quellan {

enum class AnimationTaskTransitionPhase {
    start,   // before the animation
    during,  // inside the animation, so that changes are animated
    finish   // after the animation
};

// An animator that runs additional tasks, such as hiding the cell that a card is presented from.
class AnimatedTransitionWithTasks : public ui::Object, public virtual ui::AnimatedTransitioning {
public:
    void addTask(std::function<void()> task, AnimationTaskTransitionPhase phase);

protected:
    // Runs the tasks of this phase in the order in which they were added. `finish` then removes all tasks.
    void runTasks(AnimationTaskTransitionPhase phase);

private:
    struct TaskAction {
        std::function<void()> task;
        AnimationTaskTransitionPhase phase;
    };

    std::vector<TaskAction> tasks_;
};

}  // namespace quellan
