#pragma once

#include <functional>

namespace ui {

// The changes of one turn of the queue, or of one call to perform or animate inside it. Free layers move along.
class Transaction {
public:
    static double duration();  // 0.25; inside animate its own, inside withoutAnimation 0
    static bool movesViews();  // inside animate: views move along, too

    // Runs when all animations of this transaction, and of those inside it, have ended.
    static void onCompletion(std::function<void()> completion);

    // A transaction of its own. With nothing left to animate the completion runs before this returns.
    static void perform(const std::function<void()>& changes, std::function<void()> completion = {});
};

}  // namespace ui
