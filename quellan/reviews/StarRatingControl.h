#pragma once

#include "platform/controls/Control.h"
#include "quellan/Kit.h"

namespace quellan {

// Five stars for rating by a tap or a drag. Sends valueChanged when the touch ends with another rating than the last.
class StarRatingControl : public ui::Control {
public:
    StarRatingControl();

    static double minimumWidth();  // five stars without gaps

    unsigned rating() const { return rating_; }  // 0: not rated yet

    // Shows the rating, unless a touch is in progress. A tap on the same rating then sends no event.
    void setAcceptedRating(unsigned rating);

    ui::Size sizeThatFits(ui::Size available) override;
    void draw(ui::Canvas& canvas) override;
    void tintColorDidChange() override { setNeedsDisplay(); }

protected:
    bool beginTracking(ui::Touch& touch) override;
    bool continueTracking(ui::Touch& touch) override;
    void endTracking(ui::Touch* touch) override;
    void cancelTracking() override;

private:
    double step() const;  // from one star to the next
    unsigned ratingAt(double x) const;
    void setRating(unsigned rating);

    unsigned rating_ = 0;
    unsigned lastSentRating_ = 0;
};

}  // namespace quellan
