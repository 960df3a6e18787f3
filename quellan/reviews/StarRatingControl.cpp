/*
 * Draws five stars and turns the position of a touch into a rating from 1 to 5. While the finger
 * moves, only the shown rating changes; the event is sent at the end of the touch, if the rating
 * then differs from lastSentRating_. setAcceptedRating() changes that reference value too, so a
 * rating that was turned down can be tried again.
 */
#include "quellan/reviews/StarRatingControl.h"

#include <algorithm>
#include <cmath>

#include "platform/input/Touch.h"
#include "quellan/theme/BundleImage.h"

namespace quellan {

namespace {

constexpr int starCount = 5;
constexpr double widestGap = 18;

const ui::Image& filledStar() {
    static const auto& image = *new auto(bundleImage("StarFilledLarge")->asTemplate());
    return *image;
}

const ui::Image& hollowStar() {
    static const auto& image = *new auto(bundleImage("StarHollowLarge")->asTemplate());
    return *image;
}

}  // namespace

// The gaps depend on the width, so a new size needs a new drawing instead of a stretched one.
StarRatingControl::StarRatingControl() { setContentMode(ui::ContentMode::redraw); }

double StarRatingControl::minimumWidth() { return starCount * filledStar().size().width; }

ui::Size StarRatingControl::sizeThatFits(ui::Size) {
    return {minimumWidth() + (starCount - 1) * widestGap, filledStar().size().height};
}

void StarRatingControl::setAcceptedRating(unsigned rating) {
    lastSentRating_ = rating;
    // During a touch only the reference value changes; cancelTracking() would then show it.
    if (!isTracking()) setRating(rating);
}

void StarRatingControl::setRating(unsigned rating) {
    if (rating == rating_) return;
    rating_ = rating;
    setNeedsDisplay();
}

// The gaps are smaller in a narrow control.
double StarRatingControl::step() const {
    double gap = (bounds().width - minimumWidth()) / (starCount - 1);
    return filledStar().size().width + std::min(gap, widestGap);
}

void StarRatingControl::draw(ui::Canvas& canvas) {
    canvas.setFillColor(tintColor());
    double y = bounds().midY() - filledStar().size().height / 2;
    for (int star = 0; star < starCount; ++star)
        canvas.draw(int(rating_) > star ? filledStar() : hollowStar(), {std::floor(star * step()), y});
}

// The touch area of a star includes half of the gaps beside it.
unsigned StarRatingControl::ratingAt(double x) const {
    double gap = step() - filledStar().size().width;
    // With stars 30 wide and gaps of 10, x = 34 gives ceil(39 / 40) = 1 and x = 36 gives ceil(41 /
    // 40) = 2. The clamp assigns touches outside the stars to the first or last one, so a touch
    // cannot give 0.
    return unsigned(std::ceil(std::clamp((x + gap / 2) / step(), 1.0, double(starCount))));
}

bool StarRatingControl::beginTracking(ui::Touch& touch) { return continueTracking(touch); }

bool StarRatingControl::continueTracking(ui::Touch& touch) {
    setRating(ratingAt(touch.location(this).x));
    return true;
}

void StarRatingControl::endTracking(ui::Touch* touch) {
    if (!touch) return;
    continueTracking(*touch);
    if (rating_ == lastSentRating_) return;
    // Set before the event, since a handler may call setAcceptedRating() at once, and its value
    // must remain.
    lastSentRating_ = rating_;
    sendEvent(ui::ControlEvent::valueChanged);
}

void StarRatingControl::cancelTracking() { setRating(lastSentRating_); }

}  // namespace quellan
