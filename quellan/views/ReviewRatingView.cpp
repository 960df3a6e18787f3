/*
 * Draws a rating as a row of star images, each hollow star covered by a clipped filled one.
 * Setters store validated state and request a redraw, and draw() reads that state together with
 * images that all views share. Measuring and drawing both use step(), so they agree on the
 * distance between stars.
 */
#include "quellan/views/ReviewRatingView.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "platform/base/EnumTable.h"
#include "quellan/theme/BundleImage.h"

namespace quellan {

namespace {

constexpr int starCount = 5;

struct Stars {
    Ref<ui::Image> filled, hollow;
};

const Stars& stars(StarSize size) {
    using enum StarSize;
    static constexpr ui::EnumTable<const char*, xxxSmall> names({
        {large, "Large"},
        {medium, "Medium"},
        {small, "Small"},
        {xSmall, "XSmall"},
        {xxSmall, "XXSmall"},
        {xxxSmall, "XXXSmall"},
    });
    // Allocated once and never destroyed. References into a std::map stay valid when other sizes
    // are added, so callers may keep the returned one.
    static auto& loadedStars = *new std::map<StarSize, Stars>;
    Stars& stars = loadedStars[size];
    if (!stars.filled) {
        std::string name = names[size];
        stars = {bundleImage("StarFilled" + name), bundleImage("StarHollow" + name)};
    }
    return stars;
}

// Relies on the enumerators running from the largest size to the smallest: the first three get 3,
// the others 1.
constexpr double gap(StarSize size) { return size < StarSize::xSmall ? 3 : 1; }

}  // namespace

// The finite check comes first because std::clamp would pass NaN through.
double validRating(double rating) { return std::isfinite(rating) ? std::clamp(rating, 0.0, double(starCount)) : 0; }

ReviewRatingView::ReviewRatingView() {
    setTintColor(starColor);
    setContentMode(ui::ContentMode::redraw);
}

void ReviewRatingView::setRating(double rating) {
    if (rating_ == validRating(rating)) return;
    rating_ = validRating(rating);
    setNeedsDisplay();
}

void ReviewRatingView::setStarSize(StarSize size) {
    if (starSize_ == size) return;
    starSize_ = size;
    setNeedsDisplay();
}

void ReviewRatingView::setShowsEmptyStars(bool shows) {
    showsEmptyStars_ = shows;
    setNeedsLayout();
    setNeedsDisplay();
}

double ReviewRatingView::step() const { return stars(starSize_).hollow->size().width + gap(starSize_); }

ui::Size ReviewRatingView::sizeThatFits(ui::Size) {
    // The last star has no gap after it: five stars 12 wide with gaps of 3 take 5 * 15 - 3 = 72.
    // With a rating of 0 and no hollow stars the result would be negative, hence the lower limit
    // of 0 below.
    double width = (showsEmptyStars_ ? starCount : rating_) * step() - gap(starSize_);
    return {std::max(width, 0.0), stars(starSize_).hollow->size().height};
}

ui::Size ReviewRatingView::intrinsicContentSize() { return sizeThatFits({}); }

void ReviewRatingView::draw(ui::Canvas& canvas) {
    const Stars& stars = quellan::stars(starSize_);
    canvas.setFillColor(tintColor());
    for (int i = 0; i < starCount; ++i) {
        ui::Point origin{i * step(), bounds().y};
        if (showsEmptyStars_) canvas.draw(*stars.hollow, origin);
        // For a rating of 3.5 this is 1 for the first three stars, 0.5 for the fourth and 0 for
        // the last.
        double part = std::clamp(rating_ - i, 0.0, 1.0);
        if (part == 0) continue;
        ui::Size star = stars.filled->size();
        canvas.save();
        // The clip cuts the filled image at its fraction. Save and restore keep it from affecting
        // the next star.
        canvas.clip(ui::Rect(origin, {star.width * part, star.height}));
        canvas.draw(*stars.filled, origin);
        canvas.restore();
    }
}

}  // namespace quellan
