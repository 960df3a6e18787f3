/*
 * Stores tasks with their phase and runs those of one phase on request.
 */
#include "quellan/views/AnimatedTransitionWithTasks.h"

namespace quellan {

void AnimatedTransitionWithTasks::addTask(std::function<void()> task, AnimationTaskTransitionPhase phase) {
    tasks_.push_back({std::move(task), phase});
}

void AnimatedTransitionWithTasks::runTasks(AnimationTaskTransitionPhase phase) {
    // Loops over a copy, because a task may call addTask(), which can move the elements of tasks_.
    for (const TaskAction& action : std::vector(tasks_)) {
        if (action.phase == phase) action.task();
    }
    if (phase == AnimationTaskTransitionPhase::finish) tasks_.clear();
}

}  // namespace quellan
