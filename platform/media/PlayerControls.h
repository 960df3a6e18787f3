#pragma once

#include "platform/controls/Control.h"
#include "platform/text/Label.h"
#include "platform/views/VisualEffectView.h"

namespace ui {

// Shows what a tap on it will do: play or pause.
class PlayButton : public Control {
public:
    bool isPlaying() const { return isPlaying_; }
    void setPlaying(bool isPlaying);

    void draw(Canvas& canvas) override;

private:
    bool isPlaying_ = false;
};

// How far a video has come. A finger on it sets that anew. Each move is a changed value, and so is letting go.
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

// Dark glass that keeps white controls readable over any picture.
class PlayerPane : public VisualEffectView {
public:
    static constexpr double height = 47;

    PlayerPane();
};

// What stands below a video: the button, the time that has gone by, the bar and how long the video is.
class PlayerBar : public PlayerPane {
public:
    PlayerBar();

    PlayButton& playButton() const { return *playButton_; }
    SeekBar& seekBar() const { return *seekBar_; }
    void setTimes(double now, double total);  // seconds; what is not finite is not known

    void layoutSubviews() override;

private:
    const Ref<PlayButton> playButton_ = make<PlayButton>();
    const Ref<SeekBar> seekBar_ = make<SeekBar>();
    const Ref<Label> now_ = make<Label>(), total_ = make<Label>();
};

}  // namespace ui
