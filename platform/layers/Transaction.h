#pragma once

#include <functional>

namespace ui {

// The changes during a turn of the main queue, or during a call of perform() or animate(). Changes of layers without an
// owner animate automatically, changes of views only in animate().
class Transaction {
public:
    static double duration();     // 0.25; in animate() the duration passed to it, in withoutAnimation() 0
    static bool animatesViews();  // whether changes of views animate: only in animate()

    // Calls `completion` when all animations of the current transaction and of nested ones have ended.
    static void onCompletion(std::function<void()> completion);

    // Runs `changes` in a nested transaction. If nothing animates, calls `completion` before returning.
    static void perform(const std::function<void()>& changes, std::function<void()> completion = {});
};

}  // namespace ui
