#pragma once

#include <optional>

#include "quellan/views/AnimatedTransitionWithTasks.h"

namespace quellan {

// Springs a page's view between a small rectangle, in the container's coordinates, and its place.
class BouncyRectAnimation : public AnimatedTransitionWithTasks {
public:
    double transitionDuration(ui::TransitionContext* context) override;

protected:
    explicit BouncyRectAnimation(std::optional<ui::Rect> rect) : rect_(rect) {}

    const std::optional<ui::Rect> rect_;
};

// Presents a page out of the rectangle, such as the cell that was tapped, while the tab bar slides away. Without one it
// grows a little and fades in.
class BouncyFromRectAnimation : public BouncyRectAnimation {
public:
    explicit BouncyFromRectAnimation(std::optional<ui::Rect> fromRect) : BouncyRectAnimation(fromRect) {}

    void animateTransition(Ref<ui::TransitionContext> context) override;
};

// Dismisses it into the rectangle, or to a smaller one in its middle. The tab bar comes back.
class BouncyToRectAnimation : public BouncyRectAnimation {
public:
    explicit BouncyToRectAnimation(std::optional<ui::Rect> toRect) : BouncyRectAnimation(toRect) {}

    void animateTransition(Ref<ui::TransitionContext> context) override;
};

}  // namespace quellan
