/*
 * Shows an on/off state as a track of fixed size with a knob in it, and changes the state when a
 * touch ends. showState() derives the knob's frame and the track's color from the state, the
 * highlighting, the tint color and the layout direction. setOn() sends no event; endTracking()
 * calls it and then sends valueChanged.
 */
#include "platform/controls/Switch.h"

#include "platform/graphics/Pixels.h"
#include "platform/input/Touch.h"
#include "platform/layers/Animation.h"

namespace ui {

namespace {

constexpr Size size{51, 31};
constexpr double knobMargin = 2;
constexpr double knobSize = size.height - 2 * knobMargin;
constexpr double pressedKnobWidth = knobSize + 5;  // grows toward the center
constexpr double pushDistance = 10;
constexpr Color offColor = Color::gray().withAlpha(0.3);

}  // namespace

Switch::Switch() : Control({{}, size}), track_(make<View>()), knob_(make<View>()) {
    track_->setUserInteractionEnabled(false);
    track_->setCornerRadius(size.height / 2);
    knob_->setBackgroundColor(Color::white());
    knob_->setCornerRadius(knobSize / 2);
    knob_->layer().setShadowColor(Color::black());
    knob_->layer().setShadowOpacity(0.15);
    knob_->layer().setShadowRadius(2);
    knob_->layer().setShadowOffset({0, 1});
    track_->addSubview(knob_);
    addSubview(track_);
    showState();
}

void Switch::setOn(bool on, bool animated) {
    if (on == isOn_) return;
    isOn_ = on;
    if (animated) {
        showStateAnimated();
    } else {
        showState();
    }
}

void Switch::setEnabled(bool enabled) {
    Control::setEnabled(enabled);
    track_->setAlpha(enabled ? 1 : 0.4);
}

void Switch::setHighlighted(bool highlighted) {
    // An unchanged value must not start another animation.
    if (highlighted == isHighlighted()) return;
    Control::setHighlighted(highlighted);
    showStateAnimated();
}

Size Switch::sizeThatFits(Size) { return size; }

Size Switch::intrinsicContentSize() { return size; }

void Switch::layoutSubviews() {
    track_->setFrame(centered(size, bounds()));
    showState();
}

void Switch::tintColorDidChange() {
    Control::tintColorDidChange();
    showState();
}

void Switch::endTracking(Touch* touch) {
    if (!touch) return;
    double pushed = touch->location(this).x - touch->startLocation(this).x;
    // A push of at least 10 points sets the state by its direction, wherever it ends. A shorter
    // one counts as a tap, which toggles the state but has to end inside. Pushing a switch that is
    // on further toward its on side changes nothing.
    bool isPushed = std::abs(pushed) >= pushDistance;
    if (!isPushed && !pointInside(touch->location(this))) return;
    bool on = isPushed ? (pushed > 0) == (layoutDirection() != LayoutDirection::rightToLeft) : !isOn_;
    if (on == isOn_) return;
    setOn(on, true);
    sendEvent(ControlEvent::valueChanged);
}

void Switch::showState() {
    double width = isHighlighted() ? pressedKnobWidth : knobSize;
    // When on, the knob starts at 51 - 2 - 27 = 22, or at 51 - 2 - 32 = 17 while pressed, so its
    // outer edge stays in place.
    Rect knob{isOn_ ? size.width - knobMargin - width : knobMargin, knobMargin, width, knobSize};
    track_->setBackgroundColor(isOn_ ? tintColor() : offColor);
    knob_->setFrame(mirrored(knob, {{}, size}, layoutDirection()));
}

void Switch::showStateAnimated() {
    animate(0.25, {.allowsTouches = true}, [this] { showState(); });
}

}  // namespace ui
