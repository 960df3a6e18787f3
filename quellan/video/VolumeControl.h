/*
 * Declares a volume slider with a small and a wide form. A pan and a tap recognizer belong to it
 * for input, a subscription and volumeDidChange() for the level, and a weakly held delegate has
 * one callback for volume changes. The level, the drag state and the expanded state can be read
 * from outside, but of these only the expanded state has a public setter.
 */
#pragma once

#include "platform/base/Observable.h"
#include "platform/controls/Control.h"
#include "platform/input/GestureRecognizer.h"
#include "platform/layers/Animation.h"
#include "platform/media/HideTimer.h"
#include "platform/views/ImageView.h"
#include "quellan/video/VideoControlBackdrop.h"
#include "quellan/video/VideoTrack.h"

namespace quellan {

class VolumeControlDelegate {
public:
    virtual ~VolumeControlDelegate() = default;

    virtual void didDidChangeVolume() = 0;
};

// A button that expands to a slider for the device's volume, also when the volume is changed elsewhere.
class VolumeControl : public ui::Control {
public:
    static constexpr ui::Size collapsedSize{60, 47}, expandedSize{190, 47};

    VolumeControl();

    // The reference is weak, so the control does not keep its delegate alive; somebody else has to
    // own it.
    void setDelegate(Weak<VolumeControlDelegate> delegate) { delegate_ = std::move(delegate); }
    double volumeLevel() const { return volumeLevel_; }  // 0…1
    bool isDragging() const { return isDragging_; }      // the user drags the knob
    bool isExpanded() const { return isExpanded_; }
    void setExpanded(bool isExpanded);  // collapses two seconds after the last use

    // Asks for the expanded width in both states, so the answer does not change when the control
    // opens or closes.
    ui::Size sizeThatFits(ui::Size) override { return expandedSize; }
    void layoutSubviews() override;
    bool gestureShouldBegin(ui::GestureRecognizer& recognizer) override;

private:
    void volumeDidChange(double volume);
    void didSlide();
    void startVolumeTimer();
    void layOutAnimated(double duration, ui::AnimationCompletion completion = {});

    Weak<VolumeControlDelegate> delegate_;
    const Ref<ui::ImageView> currentVolumeGlyph_ = make<ui::ImageView>();
    const Ref<VideoControlBackdrop> backdrop_ = make<VideoControlBackdrop>();
    const Ref<VideoTrack> volumeBar_ = VideoTrack::makeForBackdrop();
    const Ref<ui::View> volumeKnob_ = make<ui::View>();
    const Ref<ui::PanGestureRecognizer> panGestureRecognizer_ = make<ui::PanGestureRecognizer>();
    const Ref<ui::TapGestureRecognizer> tapGestureRecognizer_ = make<ui::TapGestureRecognizer>();
    double volumeLevel_;
    bool isDragging_ = false;
    bool isExpanded_ = false;
    ui::HideTimer volumeTimer_;
    ui::Subscription volumeObserver_;
};

}  // namespace quellan
