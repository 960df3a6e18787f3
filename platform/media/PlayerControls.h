#pragma once

#include "platform/controls/Control.h"
#include "platform/text/Label.h"
#include "platform/views/VisualEffectView.h"

namespace ui {

// A button with a play or a pause symbol.
class PlayButton : public Control {
public:
    bool isPlaying() const { return isPlaying_; }
    void setPlaying(bool isPlaying);

    void draw(Canvas& canvas) override;

private:
    bool isPlaying_ = false;
};

// Shows the position in a video, and lets the user drag it. Sends valueChanged for each movement and after the drag.
class SeekBar : public Control {
public:
    SeekBar();

    double fraction() const { return fraction_; }  // 0…1
    void setFraction(double fraction);

    void layoutSubviews() override;

protected:
    bool beginTracking(Touch& touch) override;
    bool continueTracking(Touch& touch) override;
    void endTracking(Touch*) override { sendEvent(ControlEvent::valueChanged); }
    void cancelTracking() override { sendEvent(ControlEvent::valueChanged); }

private:
    const Ref<View> track_ = make<View>(), fill_ = make<View>(), knob_ = make<View>();
    double fraction_ = 0;
};

// A dark blurred background that keeps white controls readable on any video.
class PlayerPane : public VisualEffectView {
public:
    static constexpr double height = 47;

    PlayerPane();
};

// The controls below a video: play button, elapsed time, seek bar and duration.
class PlayerBar : public PlayerPane {
public:
    PlayerBar();

    PlayButton& playButton() const { return *playButton_; }
    SeekBar& seekBar() const { return *seekBar_; }
    void setTimes(double now, double total);  // in seconds; values that are not finite are shown as unknown

    void layoutSubviews() override;

private:
    const Ref<PlayButton> playButton_ = make<PlayButton>();
    const Ref<SeekBar> seekBar_ = make<SeekBar>();
    const Ref<Label> now_ = make<Label>(), total_ = make<Label>();
};

}  // namespace ui
