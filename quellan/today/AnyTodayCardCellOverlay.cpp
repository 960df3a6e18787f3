#include "quellan/today/AnyTodayCardCellOverlay.h"

namespace quellan {

OverlayViewType overlayViewType(TodayCardOverlay::Kind) { return nullptr; }

}  // namespace quellan
