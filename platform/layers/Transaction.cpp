/*
 * Reads the settings of the current AnimationScope, and runs changes in a nested transaction of
 * their own.
 */
#include "platform/layers/Transaction.h"

#include "platform/layers/AnimationEngine.h"

namespace ui {

double Transaction::duration() {
    const AnimationScope* scope = AnimationScope::current();
    if (!scope) return 0.25;
    return scope->isEnabled ? scope->duration : 0;
}

bool Transaction::animatesViews() {
    const AnimationScope* scope = AnimationScope::current();
    return scope && scope->changes && scope->isEnabled;
}

void Transaction::onCompletion(std::function<void()> completion) {
    AnimationScope::currentTransaction()->onEnd([completion = std::move(completion)](bool) { completion(); });
}

void Transaction::perform(const std::function<void()>& changes, std::function<void()> completion) {
    auto transaction = std::make_shared<AnimationGroup>(AnimationScope::currentTransaction());
    {
        AnimationScope scope;
        scope.transaction = transaction;
        changes();
        // Must happen inside the scope, where onCompletion() finds the new transaction instead of
        // the outer one.
        if (completion) onCompletion(std::move(completion));
    }
    // Follows the end of the scope, so a completion that runs right away isn't part of this
    // transaction.
    transaction->closeAndRun();
}

}  // namespace ui
