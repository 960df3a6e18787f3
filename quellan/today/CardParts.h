#pragma once

#include "kit/models/TodayCard.h"
#include "platform/views/View.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

class SmallLockupView;

// Side margins of cards and overlays; if expanded, those of the page.
ui::EdgeInsets cardMargins(bool isExpanded, const PageTraitEnvironment& page);

// For texts below the title: white on dark cards, else gray.
ui::Color secondaryTextColor(TodayCard::Style style);

// The hit test of a view that is tappable as a whole: returns `surface` unless `hit` is a control or null.
ui::View* controlOrSurface(ui::View& surface, ui::View* hit);

// Lockups on cards have a smaller icon with a shadow.
inline constexpr ui::Size cardLockupArtworkSize{47, 47};
void styleCardLockup(SmallLockupView& lockup);

}  // namespace quellan
