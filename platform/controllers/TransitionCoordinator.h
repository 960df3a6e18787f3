#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "platform/base/Object.h"

namespace ui {

// One running change of pages, size or traits.
class TransitionCoordinator : public Object {
public:
    // The block runs once, inside the animation, when size and traits are new; the completion when it is over. Either
    // may be empty.
    void animateAlongside(std::function<void()> block, std::function<void(bool cancelled)> completion = {});

    // For whoever runs the change: the first one inside its animation.
    void runAlongside();
    void finish(bool cancelled);

private:
    std::vector<std::function<void()>> blocks_;
    std::vector<std::function<void(bool)>> completions_;
    std::optional<double> animationEnd_;  // none before the blocks have run
};

}  // namespace ui
