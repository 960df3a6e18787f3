/*
 * Draws and lays out the controls of a video player. A seek bar turns touches into a fraction from
 * 0 to 1 and reports them as valueChanged, while setTimes() moves the same knob from the playback
 * side. Both directions use the same geometry, so layoutSubviews() and continueTracking() of the
 * seek bar must be changed together.
 */
#include "platform/media/PlayerControls.h"

#include <algorithm>

#include "platform/base/Text.h"
#include "platform/graphics/Canvas.h"
#include "platform/input/Touch.h"

namespace ui {

namespace {

constexpr Size glyphSize{13, 16};
constexpr double trackThickness = 4, knobSize = 12;
constexpr VisualEffect darkGlass{17.5, 1.8, Color::white(0.23, 0.6)};  // light enough to be visible on black

}  // namespace

void PlayButton::setPlaying(bool isPlaying) {
    if (isPlaying == isPlaying_) return;
    isPlaying_ = isPlaying;
    setNeedsDisplay();
}

void PlayButton::draw(Canvas& canvas) {
    Rect glyph = centered(glyphSize, bounds());
    canvas.setFillColor(tintColor());
    if (isPlaying_) {
        // The two bars and the gap between them each take a third of the width, about 4.3 of 13.
        double bar = glyph.width / 3;
        canvas.fill(Rect(glyph.x, glyph.y, bar, glyph.height));
        canvas.fill(Rect(glyph.maxX() - bar, glyph.y, bar, glyph.height));
    } else {
        Path triangle;
        triangle.moveTo(glyph.origin());
        triangle.lineTo({glyph.maxX(), glyph.midY()});
        triangle.lineTo({glyph.x, glyph.maxY()});
        triangle.close();
        canvas.fill(triangle);
    }
}

SeekBar::SeekBar() {
    track_->setBackgroundColor(Color::white(1, 0.3));
    for (const auto& part : {fill_, knob_}) part->setBackgroundColor(Color::white());
    for (const auto& part : {track_, fill_}) part->setCornerRadius(trackThickness / 2);
    knob_->setCornerRadius(knobSize / 2);
    for (const auto& part : {track_, fill_, knob_}) {
        // Touches on the track or the knob thus go to the seek bar itself, which tracks them.
        part->setUserInteractionEnabled(false);
        addSubview(part);
    }
}

void SeekBar::setFraction(double fraction) {
    fraction_ = fraction > 0 ? std::min(fraction, 1.0) : 0;  // NaN becomes 0
    setNeedsLayout();
}

void SeekBar::layoutSubviews() {
    Size size = bounds().size();
    Rect track(0, (size.height - trackThickness) / 2, size.width, trackThickness);
    // The centre of the knob, which stays half a knob away from both ends so that the knob is not
    // cut off. With a width of 212 and a fraction of 0.25, this is 6 + 200 * 0.25 = 56.
    double end = knobSize / 2 + (size.width - knobSize) * fraction_;
    track_->setFrame(track);
    fill_->setFrame({track.x, track.y, end, track.height});
    knob_->setFrame({end - knobSize / 2, (size.height - knobSize) / 2, knobSize, knobSize});
}

bool SeekBar::beginTracking(Touch& touch) { return continueTracking(touch); }

bool SeekBar::continueTracking(Touch& touch) {
    // The inverse of the layout: with a width of 212, a touch at 56 gives 50 / 200 = 0.25. Touches
    // beyond the ends are limited by setFraction().
    setFraction((touch.location(this).x - knobSize / 2) / (bounds().width - knobSize));
    sendEvent(ControlEvent::valueChanged);
    return true;
}

PlayerPane::PlayerPane() : VisualEffectView(darkGlass) {
    setClipsToBounds(true);
    setContinuousCornerRadius(16);
}

PlayerBar::PlayerBar() {
    playButton_->setTintColor(Color::white());
    for (const auto& label : {now_, total_}) {
        label->setFont(Font::system(13));
        label->setTextColor(Color::white());
    }
    contentView().addSubviews({playButton_, now_, seekBar_, total_});
}

void PlayerBar::setTimes(double now, double total) {
    constexpr const char* unknown = "--:--";
    now_->setText(clockText(now).value_or(unknown));
    total_->setText(clockText(total).value_or(unknown));
    // During a drag the knob follows the finger, and progress reports must not pull it back. An
    // unknown total is NaN, which puts the knob at the start.
    if (!seekBar_->isTracking()) seekBar_->setFraction(now / total);
    setNeedsLayout();
}

void PlayerBar::layoutSubviews() {
    constexpr double spacing = 10;
    Size size = bounds().size(), now = now_->sizeThatFits(size), total = total_->sizeThatFits(size);
    playButton_->setFrame({0, 0, size.height, size.height});
    now_->setFrame({playButton_->frame().maxX(), 0, now.width, size.height});
    // The seek bar gets what the labels leave. With a width of 400, a height of 47 and labels 40
    // wide, the total starts at 340 and the seek bar spans 97 to 330.
    total_->setFrame({size.width - total.width - 2 * spacing, 0, total.width, size.height});
    double left = now_->frame().maxX() + spacing;
    seekBar_->setFrame({left, 0, total_->frame().x - spacing - left, size.height});
}

}  // namespace ui
