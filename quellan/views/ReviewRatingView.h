#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

inline constexpr ui::Color starColor{254 / 255.0, 130 / 255.0, 7 / 255.0};

double validRating(double rating);  // clamped to 0…5; 0 for NaN and infinity

enum class StarSize { large, medium, small, xSmall, xxSmall, xxxSmall };

// A rating as a row of stars. The last star is filled by the exact fraction.
class ReviewRatingView : public ui::View {
public:
    ReviewRatingView();

    double rating() const { return rating_; }
    void setRating(double rating);
    StarSize starSize() const { return starSize_; }
    void setStarSize(StarSize size);
    // Whether five hollow stars are displayed behind the filled ones.
    bool showsEmptyStars() const { return showsEmptyStars_; }
    void setShowsEmptyStars(bool shows);

    ui::Size sizeThatFits(ui::Size available) override;
    ui::Size intrinsicContentSize() override;
    void draw(ui::Canvas& canvas) override;
    void tintColorDidChange() override { setNeedsDisplay(); }

private:
    double step() const;

    double rating_ = 0;
    StarSize starSize_ = StarSize::medium;
    bool showsEmptyStars_ = true;
};

}  // namespace quellan
