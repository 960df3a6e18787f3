/*
 * Stateless helpers that choose margins, text colour and tap target for cards and style their
 * lockups.
 */
#include "quellan/today/CardParts.h"

#include "platform/controls/Control.h"
#include "quellan/lockups/SmallLockupView.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

ui::EdgeInsets cardMargins(bool isExpanded, const PageTraitEnvironment& page) {
    return isExpanded ? page.pageMarginInsets() : page.todayPageCardLayoutMargins();
}

ui::Color secondaryTextColor(TodayCard::Style style) {
    return style == TodayCard::Style::dark ? ui::Color::white() : Theme::secondaryTextColor;
}

ui::View* controlOrSurface(ui::View& surface, ui::View* hit) {
    // Null stays null, so a touch that misses does not become a tap on the surface. A control
    // inside the surface still receives its own taps.
    return !hit || dynamic_cast<ui::Control*>(hit) ? hit : &surface;
}

void styleCardLockup(SmallLockupView& lockup) {
    lockup.setArtworkSize(cardLockupArtworkSize);
    lockup.setImageLabelMargin(15);
    lockup.artworkView()->setShadow(lockupIconShadow);
}

}  // namespace quellan
