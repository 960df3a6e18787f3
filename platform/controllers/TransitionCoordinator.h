#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "platform/base/Object.h"

namespace ui {

// Runs additional animations along with a change of pages, size or traits.
class TransitionCoordinator : public Object {
public:
    // `block` runs inside the change's animation, after size and traits have changed; `completion` runs at the end of
    // the change. Either may be empty.
    void animateAlongside(std::function<void()> block, std::function<void(bool cancelled)> completion = {});

    // For the code that runs the change. Call runAlongside() inside the animation, and finish() at its end.
    void runAlongside();  // no-op if called again
    void finish(bool cancelled);

private:
    std::vector<std::function<void()>> blocks_;
    std::vector<std::function<void(bool)>> completions_;
    std::optional<double> animationEnd_;  // nullopt until runAlongside()
};

}  // namespace ui
