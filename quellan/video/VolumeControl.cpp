/*
 * Shows the output volume as a glyph that expands into a slider and collapses again after two idle
 * seconds. Dragging the knob only sets the output volume; the change notification then brings the
 * level back to volumeDidChange(), so the knob and other sources of change take the same path to
 * the display. Gestures, timer and layout share isExpanded_ and isDragging_, and layoutSubviews()
 * derives the frames from isExpanded_ and the level.
 */
#include "quellan/video/VolumeControl.h"

#include <algorithm>

#include "platform/base/NotificationCenter.h"
#include "platform/media/AudioOutput.h"
#include "quellan/theme/BundleImage.h"

namespace quellan {

namespace {

constexpr ui::EdgeInsets contentInsets{10, 12, 10, 20};
constexpr double glyphToBarSpacing = 5, knobSize = 10, knobHitMargin = 5;

Ref<ui::Image> glyphFor(double level) {
    // The limits lie in sixteenths: a level of 0.5 is 8/16 and gets the medium glyph, one below
    // 1/16 the zero glyph.
    constexpr double low = 1 / 16.0, medium = 6 / 16.0, high = 11 / 16.0;
    const char* name = level >= high     ? "VolumeHigh"
                       : level >= medium ? "VolumeMedium"
                       : level >= low    ? "VolumeLow"
                                         : "VolumeZero";
    return bundleImage(name)->asTemplate();
}

// One fixed width for all levels, so that the bar does not move when the glyph changes.
double glyphWidth() {
    static const double width = bundleImage("VolumeMuted")->size().width;
    return width;
}

}  // namespace

VolumeControl::VolumeControl() : volumeLevel_(ui::AudioOutput::volume()) {
    setClipsToBounds(true);
    addSubview(backdrop_);
    currentVolumeGlyph_->setImage(glyphFor(volumeLevel_));
    VideoControlBackdrop::applyPrimaryGlyphTint(*currentVolumeGlyph_);
    volumeKnob_->setBackgroundColor(ui::Color::white());
    volumeKnob_->setCornerRadius(knobSize / 2);
    backdrop_->contentView().addSubviews({currentVolumeGlyph_, volumeBar_, volumeKnob_});

    panGestureRecognizer_->addTarget(this, [this](ui::GestureRecognizer&) { didSlide(); });
    addGestureRecognizer(panGestureRecognizer_);
    tapGestureRecognizer_->addTarget(this, [this](ui::GestureRecognizer&) { setExpanded(true); });
    addGestureRecognizer(tapGestureRecognizer_);
    volumeObserver_ = ui::NotificationCenter::main().observe(
        ui::AudioOutput::didChange, [self = Weak<VolumeControl>(this)](const ui::Notification& notification) {
            auto volume = notification.value<double>("volume");
            if (Ref<VolumeControl> control = self.lock(); control && volume) control->volumeDidChange(*volume);
        });
}

// Changes by the knob are also reported here; they are displayed without animation.
void VolumeControl::volumeDidChange(double volume) {
    volumeLevel_ = volume;
    currentVolumeGlyph_->setImage(glyphFor(volume));
    setNeedsLayout();
    if (!isDragging_) {
        constexpr double changeDuration = 0.1;
        // An expanded slider needs its own animation for the level, as setExpanded(true) then only
        // restarts the timer. A collapsed one shows the new level while it expands.
        if (isExpanded_) layOutAnimated(changeDuration);
        setExpanded(true);
    }
    if (auto delegate = delegate_.lock()) delegate->didDidChangeVolume();
}

void VolumeControl::setExpanded(bool isExpanded) {
    // An unchanged state needs just a fresh countdown. Otherwise the countdown waits for the
    // animation, and after a collapse startVolumeTimer() merely stops the timer.
    if (std::exchange(isExpanded_, isExpanded) == isExpanded) return startVolumeTimer();
    constexpr double expansionDuration = 0.2;
    setNeedsLayout();
    layOutAnimated(expansionDuration, [self = Weak<VolumeControl>(this)](bool) {
        if (auto control = self.lock()) control->startVolumeTimer();
    });
}

void VolumeControl::layOutAnimated(double duration, ui::AnimationCompletion completion) {
    ui::animate(
        duration, {.allowsTouches = true, .laysOutSubviews = true}, [this] { layoutIfNeeded(); },
        std::move(completion));
}

// The slider stays expanded while the user drags the knob.
void VolumeControl::startVolumeTimer() {
    constexpr double collapseDelay = 2;
    volumeTimer_.stop();
    if (!isExpanded_ || isDragging_) return;
    volumeTimer_.start(collapseDelay, [self = Weak<VolumeControl>(this)] {
        if (auto control = self.lock()) control->setExpanded(false);
    });
}

// Checks where the touch began, since the finger has left the knob by the time the drag is recognized.
bool VolumeControl::gestureShouldBegin(ui::GestureRecognizer& recognizer) {
    if (&recognizer == tapGestureRecognizer_.get()) {
        return !isExpanded_ && backdrop_->frame().contains(recognizer.location(this));
    }
    if (&recognizer != panGestureRecognizer_.get() || !isExpanded_) return false;
    // At x 25 in the knob after a translation of 18, the touch began at 7, within the -5 to 15
    // that the knob accepts with its margin.
    ui::Point start = recognizer.location(volumeKnob_.get()) - panGestureRecognizer_->translation(volumeKnob_.get());
    return volumeKnob_->bounds().inset(-knobHitMargin, -knobHitMargin).contains(start);
}

void VolumeControl::didSlide() {
    // Set before startVolumeTimer(), which reads it: the timer rests during a drag and starts
    // counting when the drag ends.
    isDragging_ = panGestureRecognizer_->isActive();
    startVolumeTimer();
    if (!isDragging_) return;
    double x = panGestureRecognizer_->location(volumeBar_.get()).x;
    // On a bar 100 wide, x 130 gives 1.3, clamped to 1. The division relies on the slider staying
    // expanded during the drag, since a collapsed bar has no width.
    ui::AudioOutput::setVolume(std::clamp(x / volumeBar_->bounds().width, 0.0, 1.0));
}

void VolumeControl::layoutSubviews() {
    ui::Size size = isExpanded_ ? expandedSize : collapsedSize;
    auto centered = [&](double x, ui::Size part) { return ui::Rect({x, (size.height - part.height) / 2}, part); };
    // Stays at the right edge, so the control grows to the left.
    backdrop_->setFrame({{bounds().maxX() - size.width, 0}, size});

    ui::Size glyph = currentVolumeGlyph_->sizeThatFits(size);
    currentVolumeGlyph_->setFrame(centered(isExpanded_ ? contentInsets.left : (size.width - glyph.width) / 2, glyph));

    double left = contentInsets.left + glyphWidth() + glyphToBarSpacing;
    double right = size.width - contentInsets.left - contentInsets.right;
    double width = isExpanded_ ? right - left : 0;
    volumeBar_->setFrame(centered(left, {width, VideoTrack::thickness}));
    volumeBar_->setFraction(volumeLevel_);
    // The knob's middle marks the level: with a width of 100 and a level of 0.25 it lies at left +
    // 25, so the frame starts at left + 20.
    volumeKnob_->setFrame(centered(left + width * volumeLevel_ - knobSize / 2, {knobSize, knobSize}));
    for (const Ref<ui::View>& part : {Ref<ui::View>(volumeBar_), volumeKnob_}) part->setAlpha(isExpanded_ ? 1 : 0);
}

}  // namespace quellan
