/*
 * Shows a single app at the bottom of a card, with colors that suit the card's style. apply() and
 * setExpanded() each store one of the two conditions for the divider and then update it. The
 * margins are set in apply() alone, so setExpanded() has to come first.
 */
#include "quellan/today/TodayCardLockupOverlayView.h"

#include <algorithm>

#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/today/CardParts.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

TodayCardLockupOverlayView::TodayCardLockupOverlayView() {
    styleCardLockup(*lockupView_);
    lockupView_->subtitleLabel().setFontUseCase(FontUseCase::todayCardLockupSubtitle);
    addSubview(lockupView_);
    addTarget(this, ui::ControlEvent::touchUpInside, [this](Control&) {
        // The local copy keeps the handler alive even if the call replaces clickActionHandler_.
        if (auto handler = clickActionHandler_) handler();
    });
}

void TodayCardLockupOverlayView::apply(const TodayCardLockupOverlay& overlay, TodayCard::Style style,
                                       const PageTraitEnvironment& page, ArtworkLoader& loader) {
    // Artwork forces a white overlay, and the text colors below follow: on a dark card, the title
    // becomes black instead of white.
    if (overlay.displaysArtwork) style = TodayCard::Style::white;
    isOnWhite_ = style == TodayCard::Style::white;
    setBackgroundColor(isOnWhite_ ? std::optional(ui::Color::white()) : std::nullopt);
    setLayoutMargins(cardMargins(isExpanded_, page));
    updateDivider();

    ui::Color titleColor = style == TodayCard::Style::dark ? ui::Color::white() : ui::Color::black();
    lockupView_->titleLabel().setTextColor(titleColor);
    lockupView_->ordinalLabel().setTextColor(titleColor);
    lockupView_->subtitleLabel().setTextColor(secondaryTextColor(style));
    lockupView_->buyBadgeLabel().setTextColor(secondaryTextColor(style));
    lockupView_->apply(*overlay.lockup);
    lockupView_->artworkView()->setHidden(!overlay.displaysArtwork || !overlay.lockup->artwork);
    showArtwork(*lockupView_->artworkView(), overlay.lockup->artwork, lockupView_->artworkSize(), loader);
}

void TodayCardLockupOverlayView::forgetArtworkFetch(ArtworkLoader& loader) {
    forgetArtwork(*lockupView_->artworkView(), loader);
}

void TodayCardLockupOverlayView::setExpanded(bool expanded) {
    isExpanded_ = expanded;
    updateDivider();
}

void TodayCardLockupOverlayView::updateDivider() {
    // Both conditions are needed, as an overlay that isn't white has no background of its own.
    divider_.setStyle(isExpanded_ && isOnWhite_ ? std::optional(DividerView::Style::dividerOnly) : std::nullopt);
}

ui::Size TodayCardLockupOverlayView::sizeThatFits(ui::Size available) {
    constexpr double minimumHeight = 79;
    // A lockup of height 60 gives 79, one of height 100 gives 100.
    return {available.width, std::max(minimumHeight, lockupView_->sizeThatFits(available).height)};
}

void TodayCardLockupOverlayView::layoutSubviews() {
    Control::layoutSubviews();
    divider_.layOut(bounds());
    ui::Rect area = marginRect(*this);
    double height = lockupView_->sizeThatFits(area.size()).height;
    // Centers the lockup vertically, which matters when the minimum height exceeds its own: with a
    // height of 60 in an area of 79, it starts 9.5 below the top.
    lockupView_->setFrame({area.x, area.midY() - height / 2, area.width, height});
}

// Without clickActionHandler_, the card handles all touches that are not on a button.
ui::View* TodayCardLockupOverlayView::hitTest(ui::Point point) {
    ui::View* hit = controlOrSurface(*this, Control::hitTest(point));
    // Null lets the touch reach the views behind, while a hit on a button inside is kept.
    return hit == this && !clickActionHandler_ ? nullptr : hit;
}

}  // namespace quellan
