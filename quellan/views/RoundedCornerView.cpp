/*
 * Rounds a view's corners and keeps an optional border in step with them. The border is a separate
 * subview that exists only while its width is above 0. Each setter ends in updateBorder(), which
 * creates, updates or removes that subview, and layoutSubviews() stretches it over the bounds.
 */
#include "quellan/views/RoundedCornerView.h"

#include "quellan/views/BorderView.h"

namespace quellan {

RoundedCornerView::RoundedCornerView(const ui::Rect& frame) : View(frame) { View::setClipsToBounds(true); }

void RoundedCornerView::setCorner(double radius, CornerStyle style) {
    roundCorners(*this, radius, style);
    storeCorner(radius, style);
}

void RoundedCornerView::storeCorner(double radius, CornerStyle style) {
    corner_ = {radius, style};
    updateBorder();
}

void RoundedCornerView::setRoundedCorners(ui::Corners corners) {
    layer().setMaskedCorners(corners);
    updateBorder();
}

void RoundedCornerView::setBorderColor(ui::Color color) {
    borderColor_ = color;
    updateBorder();
}

void RoundedCornerView::setBorderWidth(double width) {
    borderWidth_ = width;
    updateBorder();
}

void RoundedCornerView::updateBorder() {
    // Written as a negation so that a NaN width also removes the border.
    if (!(borderWidth_ > 0)) {
        if (borderView_) borderView_->removeFromSuperview();
        borderView_ = nullptr;
        return;
    }
    if (!borderView_) {
        borderView_ = make<BorderView>();
        addSubview(borderView_);
    }
    borderView_->setBorderColor(borderColor_);
    borderView_->setBorderWidth(borderWidth_);
    // The corner mask is read back from the layer, so setRoundedCorners() must set it there before
    // it updates the border.
    borderView_->setRoundedCorners(roundedCorners());
    roundCorners(*borderView_, corner_.radius, corner_.style);
}

void RoundedCornerView::layoutSubviews() {
    if (borderView_) borderView_->setFrame(bounds());
}

bool roundCorners(ui::View& view, double radius, CornerStyle style) {
    bool isRound = radius > 0;
    // Both radii are set on each call, one of them to 0, so that a change of style leaves no
    // radius of the former style behind.
    view.setCornerRadius(isRound && style == CornerStyle::arc ? radius : 0);
    view.setContinuousCornerRadius(isRound && style == CornerStyle::continuous ? radius : 0);
    return isRound;
}

void fillSuperview(ui::View& view) {
    if (!view.superview()) return;
    view.setFrame(view.superview()->bounds());
    view.setAutoresizing({true, true});
}

}  // namespace quellan
