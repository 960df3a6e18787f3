#pragma once

#include "kit/models/TodayCard.h"
#include "platform/views/View.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

class SmallLockupView;

// Cards and overlays keep this distance at their sides: opened as an article's header that of the page.
ui::EdgeInsets cardMargins(bool isExpanded, const PageTraitEnvironment& page);

// For texts below the title: white on dark cards, else gray.
ui::Color secondaryTextColor(TodayCard::Style style);

// A surface that is touched as a whole takes what its labels and pictures would; buttons in it keep theirs.
ui::View* touchedAsWhole(ui::View& surface, ui::View* hit);

// On cards, lockups have a smaller icon, and a shadow below it.
inline constexpr ui::Size cardLockupArtworkSize{47, 47};
void styleCardLockup(SmallLockupView& lockup);

}  // namespace quellan
