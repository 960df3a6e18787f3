#pragma once

#include <string>

#include "platform/text/Label.h"
#include "quellan/views/ReviewRatingView.h"

namespace quellan {

// A rating as a line of star characters: full stars, a fraction in quarters, and empty stars.
class RatingView : public ui::View {
public:
    enum class StarSize { tiny = 8, small = 12, normal = 15, large = 20 };  // font sizes in points

    static std::string stringFromRating(double rating, bool hideEmptyStars);

    explicit RatingView(StarSize size = StarSize::normal);

    double rating() const { return rating_; }
    void setRating(double rating);
    ui::Color color() const { return label_->textColor(); }
    void setColor(ui::Color color) { label_->setTextColor(color); }
    bool hideEmptyStars() const { return hideEmptyStars_; }
    void setHideEmptyStars(bool hide);
    bool reverseAlignment() const { return label_->textAlignment() == ui::TextAlignment::right; }
    void setReverseAlignment(bool reverse);  // true: right, false: left; centered until the first call

    ui::Size sizeThatFits(ui::Size available) override;  // the size of five stars
    ui::Size intrinsicContentSize() override;
    void layoutSubviews() override;

private:
    void showRating();

    Ref<ui::Label> label_;
    double rating_ = 3.5;
    bool hideEmptyStars_ = false;
};

}  // namespace quellan
