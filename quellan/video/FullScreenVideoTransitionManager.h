/*
 * Declares the steps that a video needs in a full-screen transition, as overrides of the base
 * class's hooks. Each hook gets the views and the page through its context argument, and the class
 * adds no fields of its own.
 */
#pragma once

#include "quellan/video/FullScreenTransitionManager.h"
#include "quellan/video/VideoView.h"
#include "quellan/views/TransitionViewContainer.h"

namespace quellan {

// Animates a video from its page to a FullScreenVideoViewController, where it has sound, and back.
class FullScreenVideoTransitionManager : public FullScreenTransitionManager {
public:
    explicit FullScreenVideoTransitionManager(const TransitionViewContainer<VideoView>& container);

protected:
    void animateTransitionToFullScreen(const Context& context) override;
    void animateTransitionToInline(const Context& context) override;
    void beginInteractiveTransition(const Context& context) override;
    // `fractionComplete` runs from 0, full screen, to 1, the inline size.
    void updateInteractiveTransition(double fractionComplete, const Context& context) override;
    void finishInteractiveTransition(const Context& context) override;
    // May still end in a dismissal, if the video has ended.
    void cancelInteractiveTransition(const Context& context) override;
    void settleInFullScreen(const Context& context) override;
    void settleInline(const Context& context) override;
};

}  // namespace quellan
