/*
 * Shows a rating as text in a single label. The setters store their value and then call
 * showRating(), which rebuilds the whole string from the stored rating and the flag for empty
 * stars. The measured size depends on the font alone, not on the rating.
 */
#include "quellan/views/RatingView.h"

#include <cmath>

#include "platform/text/TextMeasure.h"

namespace quellan {

namespace {

std::string repeated(std::string_view character, int count) {
    std::string text;
    for (int i = 0; i < count; ++i) text += character;
    return text;
}

// Rounds down to a quarter, so 0.7 gives a half and anything below 0.25 gives no character.
std::string_view fractionText(double fraction) {
    if (fraction >= 0.75) return "¾";
    if (fraction >= 0.5) return "½";
    return fraction >= 0.25 ? "¼" : "";
}

}  // namespace

std::string RatingView::stringFromRating(double rating, bool hideEmptyStars) {
    double shown = validRating(rating), whole = std::floor(shown);
    std::string text = repeated("★", int(whole)).append(fractionText(shown - whole));
    // For 3.6, floor gives three full stars, the rest of 0.6 gives a half, and ceil gives 4, which
    // leaves one empty star.
    return hideEmptyStars ? text : text + repeated("☆", 5 - int(std::ceil(shown)));
}

RatingView::RatingView(StarSize size) : label_(make<ui::Label>()) {
    label_->setLineBreak(ui::LineBreak::clip);
    label_->setTextAlignment(ui::TextAlignment::center);
    label_->setFont(ui::Font::system(double(size)));
    label_->setTextColor(starColor);
    addSubview(label_);
    showRating();
}

void RatingView::setRating(double rating) {
    rating_ = validRating(rating);
    showRating();
}

void RatingView::setHideEmptyStars(bool hide) {
    hideEmptyStars_ = hide;
    showRating();
}

void RatingView::setReverseAlignment(bool reverse) {
    label_->setTextAlignment(reverse ? ui::TextAlignment::right : ui::TextAlignment::left);
}

void RatingView::showRating() { label_->setText(stringFromRating(rating_, hideEmptyStars_)); }

ui::Size RatingView::sizeThatFits(ui::Size) { return ui::lineSize("★★★★★", label_->font()); }

ui::Size RatingView::intrinsicContentSize() { return sizeThatFits({}); }

void RatingView::layoutSubviews() { label_->setFrame({{}, frame().size()}); }

}  // namespace quellan
